namespace Vell.Game.Profile;

public sealed class ProfileRetrievalItemUserBirthDate : ProfileItemUserBirthDate, IGameProfileRetrievalItem;
