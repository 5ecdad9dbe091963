namespace Vell.Engine;

/// <summary>Marks a value that authors set. It is read from files and copied with templates. Other members of a component start as constructed.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AuthoredAttribute : Attribute;
