namespace Vell.Engine;

/// <summary>
/// An authored set of values, loaded once for each world and compared by identity. Its public fields are the authored ones, and
/// whatever else is marked <see cref="AuthoredAttribute"/>. Nobody changes it after loading; who
/// needs to takes a <see cref="Resources.CopyOf"/>.
/// </summary>
public abstract class Asset
{
    /// <summary>Where it was loaded from, relative to the content root and without extension; empty for one made by code.</summary>
    public string AssetPath { get; internal set; } = "";

    /// <summary>The file's name without folders and extension.</summary>
    public string AssetName => AssetPath[(AssetPath.LastIndexOf('/') + 1)..];

    public override string ToString() => AssetPath.Length > 0 ? AssetPath : GetType().Name;
}
