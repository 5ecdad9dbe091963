namespace Vell.Engine;

/// <summary>
/// An animated figure in the world. Its feet stand on the object's position; one world unit equals <see cref="PixelsPerUnit"/> pixels of
/// the original drawings.
/// </summary>
public sealed class SkeletonAnimation : Renderer
{
    Skeleton? skeleton;

    [Authored] public SkeletonData? Data;
    [Authored] public float PixelsPerUnit = 100;

    /// <summary>Whether the figure is mirrored. Its sprites face right.</summary>
    [Authored] public bool FlipX;

    /// <summary>The first animation. If empty, the figure stays in its rest pose.</summary>
    [Authored] public string FirstAnimation = "idle";

    /// <summary>Plays the animations. Changing the data creates a new instance, without the event handlers of the old one.</summary>
    public Skeleton Playback => Skeleton.Of(ref skeleton, Data, FirstAnimation);

    public override (Vector3 Min, Vector3 Max) Bounds
    {
        get
        {
            var bounds = ApplyFlip().Bounds;
            var a = Transform.ToWorld(new(bounds.Min / PixelsPerUnit, 0));
            var b = Transform.ToWorld(new(bounds.Max / PixelsPerUnit, 0));
            return (Vector3.Min(a, b), Vector3.Max(a, b));
        }
    }

    protected override void Animate() => Playback.Update(World.Time.Delta);

    protected internal override void Draw(DrawList list, Camera camera)
    {
        if (Color.A > 0) ApplyFlip().Draw(list, Matrix.CreateScale(1 / PixelsPerUnit) * Transform.LocalToWorld, Color, Material);
    }

    Skeleton ApplyFlip()
    {
        Playback.FacesLeft = FlipX;
        return Playback;
    }
}
