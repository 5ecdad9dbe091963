namespace Vell.Game.Profile;

public sealed class ProfileRetrievalItemEquippedAliens : ProfileItemEquippedAliens, IGameProfileRetrievalItem;
