namespace Vell.Game.Online;

/// <summary>Where the game's server answers. Nothing is bound when the game runs without one.</summary>
public sealed record ServerAddress(Uri Address);
