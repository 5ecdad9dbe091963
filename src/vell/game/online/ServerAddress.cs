namespace Vell.Game.Online;

/// <summary>Where the game's server answers. Nothing is bound when the game runs without one.</summary>
/// <param name="KeyBase">What both sides make the keys of their messages from: 16 ASCII characters.</param>
public sealed record ServerAddress(Uri Address, string KeyBase)
{
    /// <summary>The server lives in the game's own process: no other device reaches it.</summary>
    public bool IsInProcess { get; init; }
}
