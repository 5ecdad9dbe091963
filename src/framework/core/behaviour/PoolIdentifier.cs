namespace Kestra.Vantrel.Util;

/// <summary>What tells the objects of a pool apart: the component they are used as, and a variant of it, if any.</summary>
public readonly record struct PoolIdentifier(Type Type, object? Identifier);
