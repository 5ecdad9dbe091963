using Vell.Framework.Online;

namespace Vell.Game.Profile;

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
