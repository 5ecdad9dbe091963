namespace Vell.Game.Profile;

public sealed class ProfileRequestItemRemoveCharacter(string instanceID) : ProfileRequestItemInstance("removedCharacters", instanceID);
