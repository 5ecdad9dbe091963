namespace Vell.Arena;

/// <summary>The light of a place, which colours whatever is built there.</summary>
public sealed record TorkStadiumLightingInfo(Color Color);
