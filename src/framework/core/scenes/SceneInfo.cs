namespace Kestra.Vantrel.Util.SceneInfo;

public interface ISceneInfo
{
    string AssetPath { get; }
    string? RuntimePath { get; }
}

/// <summary>References a scene by the path of its file.</summary>
public sealed class SceneInfo(string path) : ISceneInfo
{
    public string Path = path;

    public SceneInfo() : this("") { }

    public string AssetPath => Path;

    /// <summary>The name by which the scene is loaded: the file name without folder and extension. Null if there is no path.</summary>
    public string? RuntimePath => BuildPathFromAssetPath(Path);

    public static string? BuildPathFromAssetPath(string? path) =>
        string.IsNullOrEmpty(path) ? null : System.IO.Path.GetFileNameWithoutExtension(path);
}
