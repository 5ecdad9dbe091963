namespace Kestra.Vantrel.Util;

/// <summary>Tells authoring tools where to find the asset to which a field refers. Not used by the game.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class ConfigAssetAttribute(string path) : Attribute
{
    public readonly string Path = path;

    /// <summary>Whether the tool shows the field expanded.</summary>
    public bool foldout;
}
