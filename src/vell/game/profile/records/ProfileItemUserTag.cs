using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>A tag of the player's account. Some tags have a value, and are written "name:value".</summary>
public class ProfileItemUserTag : IProfileResponseStringItem
{
    public string Tag { get; private set; } = "";
    public string? Value { get; private set; }
    public string TagAndValue => VellMutableUserTags.Join(Tag, Value);

    public bool TryParseFrom(string sourceKey, string sItem)
    {
        if (VellMutableUserTags.TryParseEnumTag(sItem, out string? tag, out string? value)) (Tag, Value) = (tag, value);
        else Tag = sItem;
        return Tag.Length > 0;
    }
}
