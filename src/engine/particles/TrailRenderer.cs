namespace Vell.Engine;

/// <summary>A trail that follows the object and fades out behind it.</summary>
public sealed class TrailRenderer : Renderer
{
    struct Point
    {
        public Vector3 Position;
        public float Age;
    }

    /// <summary>The points of the trail, the newest first.</summary>
    readonly Point[] points = new Point[64];
    int count;

    [Authored] public Sprite? Sprite;

    /// <summary>The seconds after which a point of the trail has faded out.</summary>
    [Authored] public float Lifetime = .3f;
    [Authored] public float Width = 1;
    [Authored] public float EndWidth;

    /// <summary>The least distance between two points.</summary>
    [Authored] public float MinDistance = .1f;

    public int PointCount => count;

    /// <summary>The point where the trail begins, at the object. Only valid while there are points.</summary>
    public Vector3 NewestPoint => points[0].Position;

    /// <summary>Removes the trail so far. Call it when the object has been put somewhere else.</summary>
    public void Clear() => count = 0;

    protected override void Deactivated()
    {
        base.Deactivated();
        Clear();
    }

    protected override void Animate()
    {
        float seconds = World.Time.Delta;
        for (int i = 0; i < count; i++) points[i].Age += seconds;
        while (count > 0 && points[count - 1].Age >= Lifetime) count--;
        var position = Transform.Position;
        // The newest point moves with the object until it is far enough from the one before.
        if (count > 0 && Vector3.DistanceSquared(points[Math.Min(1, count - 1)].Position, position) < MinDistance * MinDistance)
        {
            if (count > 1) points[0] = new() { Position = position };
            return;
        }
        int keptCount = Math.Min(count, points.Length - 1);
        Array.Copy(points, 0, points, 1, keptCount);
        points[0] = new() { Position = position };
        count = keptCount + 1;
    }

    protected internal override void Draw(DrawList list, Camera camera)
    {
        if (count < 2 || Sprite == null) return;
        list.Add(Sprite.Texture, Material, count * 2, (count - 1) * 6, out var vertices, out var indices, out int first);
        for (int i = 0; i < count; i++)
        {
            var along = points[Math.Max(0, i - 1)].Position - points[Math.Min(count - 1, i + 1)].Position;
            var across = new Vector3(-along.Y, along.X, 0);
            float fraction = Math.Clamp(points[i].Age / Lifetime, 0, 1);
            if (across != Vector3.Zero) across = Vector3.Normalize(across) * (Width + (EndWidth - Width) * fraction) / 2;
            uint color = DrawList.Pack(Color.WithAlpha(Color.A * (1 - fraction)));
            float u = Sprite.UvMin.X + (Sprite.UvMax.X - Sprite.UvMin.X) * fraction;
            vertices[i * 2] = new(points[i].Position + across, new(u, Sprite.UvMin.Y), color);
            vertices[i * 2 + 1] = new(points[i].Position - across, new(u, Sprite.UvMax.Y), color);
            if (i == count - 1) break;
            int corner = first + i * 2, firstIndex = i * 6;
            indices[firstIndex] = corner; indices[firstIndex + 1] = corner + 1; indices[firstIndex + 2] = corner + 2;
            indices[firstIndex + 3] = corner + 2; indices[firstIndex + 4] = corner + 1; indices[firstIndex + 5] = corner + 3;
        }
    }
}
