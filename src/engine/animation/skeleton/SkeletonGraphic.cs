namespace Vell.Engine;

/// <summary>An animated figure on a canvas, in the units of the art kit. It stands with its feet on the rectangle's pivot.</summary>
public sealed class SkeletonGraphic : Graphic
{
    Skeleton? player;

    [Authored] public SkeletonData? Data;
    [Authored] public float Scale = 1;

    /// <summary>Figures are drawn facing right.</summary>
    [Authored] public bool FlipX;

    /// <summary>Plays from the beginning; empty: the figure waits in its rest pose.</summary>
    [Authored] public string FirstAnimation = "idle";

    /// <summary>Runs on real time, also while the game is paused.</summary>
    [Authored] public bool IsUnscaled;

    /// <summary>Plays the animations. Other data bring a new one, without the listeners of the old.</summary>
    public Skeleton Player => Skeleton.Of(ref player, Data, FirstAnimation);

    protected override void Animate() => Player.Update(IsUnscaled ? World.Time.UnscaledDelta : World.Time.Delta);

    protected internal override void DrawGraphic(GraphicContext context)
    {
        var tint = Color * context.Tint;
        if (tint.A <= 0) return;
        Player.FacesLeft = FlipX;
        Player.Draw(context.List, Matrix.CreateScale(Scale) * Transform.LocalToWorld, tint, Material);
    }
}
