/*
 * Removes one tag from the local user tags.
 */
using Vell.Framework.Online;

namespace Vell.Game.Profile;

public sealed class ProfileResponseItemRemoveUserTag(VellMutableUserTags userTags) : IGameProfileModResponseItem, IProfileResponseStringItem
{
    public string Tag { get; private set; } = "";

    /// <summary>
    /// Stores the tag before checking it. An empty tag makes the parse fail.
    /// </summary>
    public bool TryParseFrom(string sourceKey, string sItem) => (Tag = sItem).Length > 0;

    public void ApplyLocalChanges() => userTags.RemoveTag(Tag);
}
