/*
 * Removes an owned hero by adding its id to removedCharacters.
 */
namespace Vell.Game.Profile;

public sealed class ProfileRequestItemRemoveCharacter(string instanceID) : ProfileRequestItemInstance(rootKey: "removedCharacters", instanceID);
