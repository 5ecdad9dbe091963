namespace Vell.Engine;

/// <summary>A value that authors set: read from files and copied with templates. Everything else starts as constructed.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AuthoredAttribute : Attribute;
