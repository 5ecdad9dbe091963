namespace Vell.Game.Profile;

public sealed class ProfileRequestItemRemoveLootBox(string instanceID) : ProfileRequestItemInstance("removedLootBoxes", instanceID);
