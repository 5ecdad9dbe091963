namespace Vell.Arena;

/// <summary>The colour of an environment's light, which tints everything that is built there.</summary>
public sealed record TorkStadiumLightingInfo(Color Color);
