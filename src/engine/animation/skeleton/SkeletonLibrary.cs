/*
 * Looks figures up in a cache and reads missing ones from disk, sharing one copy of the animation
 * text among the figures of a folder.
 */
namespace Vell.Engine;

/// <summary>Figures by name, such as "fighters/bolgrum"; each is read once. The rigs lie beside the packed art.</summary>
public sealed class SkeletonLibrary(SpriteLibrary sprites)
{
    /// <summary>
    /// Null records that a name has no figure, so asking again doesn't touch the disk.
    /// </summary>
    readonly Dictionary<string, SkeletonData?> figures = [];
    readonly Dictionary<string, string> animations = [];

    public SkeletonData? TryGet(string name)
    {
        if (!figures.TryGetValue(name, out var figure)) figures.Add(name, figure = Read(name));
        return figure;
    }

    public SkeletonData Get(string name) => TryGet(name) ?? throw new KeyNotFoundException($"There is no figure '{name}' in {sprites.Folder}");

    SkeletonData? Read(string name)
    {
        string rig = Path.Combine(sprites.Folder, name + ".json");
        return File.Exists(rig) && sprites.TryGet(name) != null
            ? SkeletonReader.Read(name, File.ReadAllText(rig), SharedAnimations(Path.GetDirectoryName(rig)!), part => sprites.Get($"{name}/parts/{part}"))
            : null;
    }

    /// <summary>
    /// Keeps only the text, which the reader parses anew for each figure. The folder must contain
    /// animations.json; otherwise this throws and neither dictionary gains an entry.
    /// </summary>
    string SharedAnimations(string folder)
    {
        if (!animations.TryGetValue(folder, out string? text))
            animations.Add(folder, text = File.ReadAllText(Path.Combine(folder, "animations.json")));
        return text;
    }
}
