namespace Vell.Game.Online;

/// <summary>The address of the game's server. Isn't bound if the game runs without a server.</summary>
/// <param name="KeyBase">16 ASCII characters, from which both sides derive the keys of their messages.</param>
public sealed record ServerAddress(Uri Url, string KeyBase)
{
    /// <summary>Whether the server runs in the game's own process, where no other device can reach it.</summary>
    public bool IsInProcess { get; init; }
}
