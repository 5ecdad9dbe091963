namespace Vell.Engine;

/// <summary>
/// An animated figure in the world. It stands with its feet on the object's position; one world unit is
/// <see cref="PixelsPerUnit"/> units of the art kit.
/// </summary>
public sealed class SkeletonAnimation : Renderer
{
    Skeleton? player;

    [Authored] public SkeletonData? Data;
    [Authored] public float PixelsPerUnit = 100;

    /// <summary>Figures are drawn facing right.</summary>
    [Authored] public bool FlipX;

    /// <summary>Plays from the beginning; empty: the figure waits in its rest pose.</summary>
    [Authored] public string FirstAnimation = "idle";

    /// <summary>Plays the animations. Other data bring a new one, without the listeners of the old.</summary>
    public Skeleton Player => Skeleton.Of(ref player, Data, FirstAnimation);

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

    protected override void Animate() => Player.Update(World.Time.Delta);

    protected internal override void Draw(DrawList list, Camera camera)
    {
        if (Color.A > 0) ApplyFlip().Draw(list, Matrix.CreateScale(1 / PixelsPerUnit) * Transform.LocalToWorld, Color, Material);
    }

    Skeleton ApplyFlip()
    {
        Player.FacesLeft = FlipX;
        return Player;
    }
}
