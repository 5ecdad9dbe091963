namespace Vell.Game.Profile;

public sealed class ProfileRequestItemRemoveAlien(string instanceID) : ProfileRequestItemInstance("removedAliens", instanceID);
