namespace Vell.Engine;

/// <summary>
/// A set of authored values. It is loaded once per world and compared by identity. The authored members are its public fields and whatever
/// else is marked <see cref="AuthoredAttribute"/>. Assets must not be changed after loading; <see cref="Resources.CopyOf"/> returns a copy
/// that can be.
/// </summary>
public abstract class Asset
{
    /// <summary>The path that it was loaded from, relative to the content root and without extension. Empty if it was created by code.</summary>
    public string AssetPath { get; internal set; } = "";

    /// <summary>The file's name without folders and extension.</summary>
    public string AssetName => AssetPath[(AssetPath.LastIndexOf('/') + 1)..];

    public override string ToString() => AssetPath.Length > 0 ? AssetPath : GetType().Name;
}
