namespace Vell.Engine;

/// <summary>
/// Finds clips by their path below the content folder, without ending: "audio/effects/match_3". Upper and lower case are the same. Each path
/// always gives the same clip.
/// </summary>
public sealed class AudioLibrary
{
    readonly Dictionary<string, string> files = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, AudioClip> clips = new(StringComparer.OrdinalIgnoreCase);

    public AudioLibrary(string contentFolder)
    {
        if (!Directory.Exists(contentFolder)) return;
        foreach (var file in Directory.EnumerateFiles(contentFolder, "*.ogg", SearchOption.AllDirectories))
            files[Path.ChangeExtension(Path.GetRelativePath(contentFolder, file), null).Replace('\\', '/')] = file;
    }

    public IEnumerable<string> Paths => files.Keys.Order(StringComparer.Ordinal);

    /// <summary>None when there is no such file.</summary>
    /// <exception cref="InvalidDataException">The file is not a sound.</exception>
    public AudioClip? Find(string path)
    {
        if (clips.TryGetValue(path, out var clip)) return clip;
        if (!files.TryGetValue(path, out var file)) return null;
        return clips[path] = new(path, () => File.OpenRead(file));
    }
}
