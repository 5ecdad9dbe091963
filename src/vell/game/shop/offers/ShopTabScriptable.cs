namespace Vell.Game.Shop;

/// <summary>A section of the shop's list, with a heading.</summary>
public sealed class ShopTabScriptable : Asset
{
    /// <summary>Offers refer to their tab by this id.</summary>
    public string TabID = "";

    /// <summary>The key of the heading's text.</summary>
    public string LocalizatedID = "";
    public string LocalizedDescriptionID = "";
    [Authored] internal WeakAssetReference tabAvatar = new();
    public float AvatarZoom = 1;
    public Vector2 AvatarOffset;
    public int OrderIndex;

    public WeakAssetReference TabAvatar => tabAvatar;
}
