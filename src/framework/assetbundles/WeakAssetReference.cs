namespace Vell.Framework.AssetBundles;

/// <summary>
/// The path of an asset that is loaded only when it is needed, like "Resources/audio/music/menu_loop.ogg". Files write just the path.
/// </summary>
public sealed class WeakAssetReference(string absoluteAssetPath = "", string assetGUID = "") : IWeakAssetReference, IAuthoredValue<WeakAssetReference>
{
    public string AbsoluteAssetPath { get; } = absoluteAssetPath;
    public string AssetGUI { get; } = assetGUID;
    public bool HasAssetPath => !string.IsNullOrEmpty(AbsoluteAssetPath);

    public static WeakAssetReference Read(in AuthoredValue value)
    {
        if (value.IsText) return new(value.Text);
        if (!value.IsRecord) throw new FormatException("the path of an asset is expected");
        return new(TextOf(value, "absoluteAssetPath"), TextOf(value, "assetGUID"));
    }

    public override string ToString() => AbsoluteAssetPath;

    static string TextOf(in AuthoredValue record, string name) => record.TryGet(name, out var value) ? value.Text : "";
}

/// <summary>Names the type of asset that a reference field may point to; for authors only.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AssetTypeAttribute(Type type) : Attribute
{
    public readonly Type type = type;
}
