namespace Vell.Engine;

/// <summary>An animated figure on a canvas. One canvas unit is one pixel of the original drawings. Its feet stand on the rectangle's pivot.</summary>
public sealed class SkeletonGraphic : Graphic
{
    Skeleton? skeleton;

    [Authored] public SkeletonData? Data;
    [Authored] public float Scale = 1;

    /// <summary>Whether the figure is mirrored. Its sprites face right.</summary>
    [Authored] public bool FlipX;

    /// <summary>The first animation. If empty, the figure stays in its rest pose.</summary>
    [Authored] public string FirstAnimation = "idle";

    /// <summary>Whether it uses real time, and so also runs while the game is paused.</summary>
    [Authored] public bool IsUnscaled;

    /// <summary>Plays the animations. Changing the data creates a new instance, without the event handlers of the old one.</summary>
    public Skeleton Playback => Skeleton.Of(ref skeleton, Data, FirstAnimation);

    protected override void Animate() => Playback.Update(IsUnscaled ? World.Time.UnscaledDelta : World.Time.Delta);

    protected internal override void DrawGraphic(GraphicContext context)
    {
        var tint = Color * context.Tint;
        if (tint.A <= 0) return;
        Playback.FacesLeft = FlipX;
        Playback.Draw(context.List, Matrix.CreateScale(Scale) * Transform.LocalToWorld, tint, Material);
    }
}
