/*
 * Removes a user tag. Only the tag's name goes into the removeUserTags list, without the value
 * that a tag can be set with.
 */
using Vantrel.Online;
using Vell.Framework.Data;

namespace Vell.Game.Profile;

public sealed class ProfileRequestItemRemoveUserTag(string tag) : IGameProfileModRequestItem
{
    public string Tag => tag;

    public bool IsValid => !string.IsNullOrEmpty(tag);

    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer) =>
        ProfileRequestItemHelper.AddStringToStringList("removeUserTags", rootContainer, tag);
}
