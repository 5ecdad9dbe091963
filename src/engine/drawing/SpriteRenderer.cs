namespace Vell.Engine;

/// <summary>A sprite in the world. One world unit is <see cref="PixelsPerUnit"/> pixels of the original drawing.</summary>
public sealed class SpriteRenderer : Renderer
{
    [Authored] public Sprite? Sprite;
    [Authored] public float PixelsPerUnit = 100;
    [Authored] public bool FlipX;

    /// <summary>The bounding box. It is only exact for sprites that aren't rotated.</summary>
    public override (Vector3 Min, Vector3 Max) Bounds
    {
        get
        {
            var (min, size) = Extent;
            var a = Transform.ToWorld(new(min, 0));
            var b = Transform.ToWorld(new(min + size, 0));
            return (Vector3.Min(a, b), Vector3.Max(a, b));
        }
    }

    protected internal override void Draw(DrawList list, Camera camera)
    {
        if (Sprite == null || Color.A <= 0) return;
        var (min, size) = Extent;
        list.AddSprite(Sprite, Material, Transform.LocalToWorld, min, size, DrawList.Pack(Color), FlipX);
    }

    (Vector2 Min, Vector2 Size) Extent
    {
        get
        {
            if (Sprite == null) return default;
            var size = Sprite.Size / PixelsPerUnit;
            var pivot = FlipX ? new Vector2(1 - Sprite.Pivot.X, Sprite.Pivot.Y) : Sprite.Pivot;
            return (-size * pivot, size);
        }
    }
}
