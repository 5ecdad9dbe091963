using System.Numerics;

namespace Vell.Engine;

/// <summary>
/// The bones, parts and animations of a figure, shared by all objects that show it. In the original drawing, y points down;
/// <see cref="Origin"/> is its point that stands on the ground.
/// </summary>
public sealed class SkeletonData : IResource<SkeletonData>
{
    /// <param name="Parent">The index of the bone to which the position and the rotation in degrees are relative; -1 for none.</param>
    /// <param name="RestInverse">Converts from the drawing's coordinates to those of the bone in its rest pose.</param>
    internal sealed record Bone(string Name, int Parent, float X, float Y, float Rotation, Matrix3x2 RestInverse);

    /// <summary>A place in the drawing order. It moves with a bone and shows one part at a time.</summary>
    /// <param name="Part">The index of the part that it shows unless an animation changes it; -1 for none.</param>
    internal sealed record Slot(string Name, int Bone, int Part);

    /// <summary>A sprite, with the position of its upper left corner in the drawing.</summary>
    internal sealed record Part(string Name, Sprite Sprite, float X, float Y);

    internal Bone[] Bones = [];
    internal Slot[] Slots = [];
    internal Part[] Parts = [];
    internal readonly Dictionary<string, SkeletonClip> Clips = new(StringComparer.OrdinalIgnoreCase);

    public required string Name { get; init; }
    public required Vector2 Size { get; init; }
    public required Vector2 Origin { get; init; }

    /// <summary>The body type, such as "winged". Figures of the same type move and sound alike.</summary>
    public string BodyType { get; init; } = "";

    /// <summary>A placeholder where no figure is set. It shows nothing, and every animation completes at once.</summary>
    public static SkeletonData Empty { get; } = new() { Name = "", Size = default, Origin = default };

    /// <summary>All textures that the figure is drawn with.</summary>
    public IEnumerable<Texture> Textures => Parts.Select(static part => part.Sprite.Texture).Distinct();

    public IReadOnlyCollection<string> Animations => Clips.Keys;

    /// <summary>Whether the figure has an animation, ignoring upper and lower case.</summary>
    public bool Has(string animation) => Clips.ContainsKey(animation);

    /// <summary>Returns the duration in seconds, or 0 if the figure doesn't have the animation.</summary>
    public float DurationOf(string animation) => Clips.TryGetValue(animation, out var clip) ? clip.Duration : 0;

    /// <summary>Loads the figure with a name such as "fighters/bolgrum". Null if there is none. Figures are part of the sprites, not of the resources.</summary>
    public static SkeletonData? Load(Resources resources, string path) => Read(SpriteLibrary.Default, path);

    public static SkeletonData? Read(SpriteLibrary art, string name)
    {
        string rig = Path.Combine(art.Folder, name + ".json");
        if (art.TryGet(name) == null || !File.Exists(rig)) return null;
        // The animations that all figures of the folder share.
        string shared = Path.Combine(Path.GetDirectoryName(rig)!, "animations.json");
        return SkeletonReader.Read(name, File.ReadAllText(rig), File.Exists(shared) ? File.ReadAllText(shared) : "{}", part => art.Get($"{name}/parts/{part}"));
    }
}
