namespace Vell.Game.Profile;

/// <summary>The player's birth date in the profile that the server sends at the start of a session.</summary>
public sealed class ProfileRetrievalItemUserBirthDate : ProfileItemUserBirthDate, IGameProfileRetrievalItem;
