namespace Kestra.Vantrel.Util;

/// <summary>Identifies a group of pooled objects by the component type that callers use, and an optional variant.</summary>
public readonly record struct PoolIdentifier(Type Type, object? Identifier);
