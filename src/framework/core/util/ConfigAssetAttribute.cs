namespace Kestra.Vantrel.Util;

/// <summary>Says for authors where the asset lives that a field refers to.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class ConfigAssetAttribute(string path) : Attribute
{
    public readonly string Path = path;
    public bool foldout;
}
