/*
 * Writes the inherited tag and value to the local user tags.
 */
namespace Vell.Game.Profile;

public sealed class ProfileResponseItemSetUserTag(VellMutableUserTags userTags) : ProfileItemUserTag, IGameProfileModResponseItem
{
    public void ApplyLocalChanges() => userTags.SetTag(TagAndValue);
}
