namespace Vell.Game.Profile;

/// <summary>A tag of the player's account in the profile that the server sends at the start of a session.</summary>
public sealed class ProfileRetrievalItemUserTag : ProfileItemUserTag, IGameProfileRetrievalItem;
