/*
 * Removes an owned alien by adding its id to removedAliens.
 */
namespace Vell.Game.Profile;

public sealed class ProfileRequestItemRemoveAlien(string instanceID) : ProfileRequestItemInstance(rootKey: "removedAliens", instanceID);
