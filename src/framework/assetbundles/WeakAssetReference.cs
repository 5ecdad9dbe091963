namespace Vell.Framework.AssetBundles;

/// <summary>
/// The path of an asset that is loaded only when it is needed, like "Resources/audio/music/menu_loop.ogg". In content files, paths of
/// built-in resources omit "Resources/", and paths of live content begin with "LiveOps/".
/// </summary>
public sealed class WeakAssetReference(string absoluteAssetPath = "", string assetGUID = "") : IWeakAssetReference, IAuthoredValue<WeakAssetReference>
{
    const string BuiltInFolder = "Resources/";
    const string LiveContentFolder = LiveBundleUtility.ContentRoot + "/";

    public string AbsoluteAssetPath { get; } = absoluteAssetPath;
    public string AssetGUI { get; } = assetGUID;
    public bool HasAssetPath => !string.IsNullOrEmpty(AbsoluteAssetPath);

    public static WeakAssetReference Read(in AuthoredValue value)
    {
        if (value.IsText) return new(ToFullPath(value.Text));
        if (!value.IsRecord) throw new FormatException("must be the path of an asset, such as \"kit/tiles/cell\"");
        return new(TextOf(value, "absoluteAssetPath"), TextOf(value, "assetGUID"));
    }

    public override string ToString() => AbsoluteAssetPath;

    static string ToFullPath(string path)
    {
        bool isFullPath = path.Length == 0 || path.StartsWith(LiveContentFolder, StringComparison.Ordinal) || path.Contains(BuiltInFolder);
        return isFullPath ? path : BuiltInFolder + path;
    }

    static string TextOf(in AuthoredValue record, string name) => record.TryGet(name, out var value) ? value.Text : "";
}

/// <summary>Tells authoring tools which type of asset a reference field may point to. Not used by the game.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AssetTypeAttribute(Type type) : Attribute
{
    public readonly Type type = type;
}
