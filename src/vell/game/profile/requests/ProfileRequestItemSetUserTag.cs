/*
 * Sets a user tag, with or without a value. Join combines the two into one string, because the
 * setUserTags list holds strings and not entries.
 */
using Vantrel.Online;
using Vell.Framework.Data;

namespace Vell.Game.Profile;

public sealed class ProfileRequestItemSetUserTag(string tag, string? value = null) : IGameProfileModRequestItem
{
    public string Tag => tag;
    public string? Value => value;

    public bool IsValid => !string.IsNullOrEmpty(tag);

    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer) =>
        ProfileRequestItemHelper.AddStringToStringList("setUserTags", rootContainer, VellMutableUserTags.Join(tag, value));
}
