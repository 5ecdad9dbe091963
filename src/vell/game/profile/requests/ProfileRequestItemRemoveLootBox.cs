/*
 * Removes an owned crystal by adding its id to removedLootBoxes.
 */
namespace Vell.Game.Profile;

public sealed class ProfileRequestItemRemoveLootBox(string instanceID) : ProfileRequestItemInstance(rootKey: "removedLootBoxes", instanceID);
