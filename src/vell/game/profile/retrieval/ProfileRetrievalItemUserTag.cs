namespace Vell.Game.Profile;

public sealed class ProfileRetrievalItemUserTag : ProfileItemUserTag, IGameProfileRetrievalItem;
