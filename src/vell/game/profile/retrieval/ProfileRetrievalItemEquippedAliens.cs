namespace Vell.Game.Profile;

/// <summary>The aliens of the team in the profile that the server sends at the start of a session.</summary>
public sealed class ProfileRetrievalItemEquippedAliens : ProfileItemEquippedAliens, IGameProfileRetrievalItem;
