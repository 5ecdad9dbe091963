namespace Vell.Engine;

/// <summary>A trail that follows the object and fades out behind it.</summary>
public sealed class TrailRenderer : Renderer
{
    struct Knot
    {
        public Vector3 Position;
        public float Age;
    }

    readonly Knot[] knots = new Knot[64];
    int count;

    [Authored] public Sprite? Sprite;
    [Authored] public float Lifetime = .3f;
    [Authored] public float Width = 1;
    [Authored] public float EndWidth;
    [Authored] public float MinDistance = .1f;

    public int PointCount => count;

    /// <summary>The point where the trail begins, at the object. Only valid while there are points.</summary>
    public Vector3 NewestPoint => knots[0].Position;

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
        for (int i = 0; i < count; i++) knots[i].Age += seconds;
        while (count > 0 && knots[count - 1].Age >= Lifetime) count--;
        var position = Transform.Position;
        // The newest point moves with the object until it is far enough from the one before.
        if (count > 0 && Vector3.DistanceSquared(knots[Math.Min(1, count - 1)].Position, position) < MinDistance * MinDistance)
        {
            if (count > 1) knots[0] = new() { Position = position };
            return;
        }
        int keptCount = Math.Min(count, knots.Length - 1);
        Array.Copy(knots, 0, knots, 1, keptCount);
        knots[0] = new() { Position = position };
        count = keptCount + 1;
    }

    protected internal override void Draw(DrawList list, Camera camera)
    {
        if (count < 2 || Sprite == null) return;
        list.Add(Sprite.Texture, Material, count * 2, (count - 1) * 6, out var vertices, out var indices, out int first);
        for (int i = 0; i < count; i++)
        {
            var along = knots[Math.Max(0, i - 1)].Position - knots[Math.Min(count - 1, i + 1)].Position;
            var across = new Vector3(-along.Y, along.X, 0);
            float fraction = Math.Clamp(knots[i].Age / Lifetime, 0, 1);
            if (across != Vector3.Zero) across = Vector3.Normalize(across) * (Width + (EndWidth - Width) * fraction) / 2;
            uint color = DrawList.Pack(Color.WithAlpha(Color.A * (1 - fraction)));
            float u = Sprite.UvMin.X + (Sprite.UvMax.X - Sprite.UvMin.X) * fraction;
            vertices[i * 2] = new(knots[i].Position + across, new(u, Sprite.UvMin.Y), color);
            vertices[i * 2 + 1] = new(knots[i].Position - across, new(u, Sprite.UvMax.Y), color);
            if (i == count - 1) break;
            int corner = first + i * 2, firstIndex = i * 6;
            indices[firstIndex] = corner; indices[firstIndex + 1] = corner + 1; indices[firstIndex + 2] = corner + 2;
            indices[firstIndex + 3] = corner + 2; indices[firstIndex + 4] = corner + 1; indices[firstIndex + 5] = corner + 3;
        }
    }
}
