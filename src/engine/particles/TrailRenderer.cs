namespace Vell.Engine;

/// <summary>A band that follows the object and fades behind it.</summary>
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

    /// <summary>Where the band begins, at the object; only while there are points.</summary>
    public Vector3 NewestPoint => knots[0].Position;

    /// <summary>Forgets the way so far, for an object that was put somewhere else.</summary>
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
        var here = Transform.Position;
        // The newest point rides on the object until it is far enough from the one before.
        if (count > 0 && Vector3.DistanceSquared(knots[Math.Min(1, count - 1)].Position, here) < MinDistance * MinDistance)
        {
            if (count > 1) knots[0] = new() { Position = here };
            return;
        }
        int kept = Math.Min(count, knots.Length - 1);
        Array.Copy(knots, 0, knots, 1, kept);
        knots[0] = new() { Position = here };
        count = kept + 1;
    }

    protected internal override void Draw(DrawList list, Camera camera)
    {
        if (count < 2 || Sprite == null) return;
        list.Add(Sprite.Texture, Material, count * 2, (count - 1) * 6, out var vertices, out var indices, out int first);
        for (int i = 0; i < count; i++)
        {
            var along = knots[Math.Max(0, i - 1)].Position - knots[Math.Min(count - 1, i + 1)].Position;
            var across = new Vector3(-along.Y, along.X, 0);
            float part = Math.Clamp(knots[i].Age / Lifetime, 0, 1);
            if (across != Vector3.Zero) across = Vector3.Normalize(across) * (Width + (EndWidth - Width) * part) / 2;
            uint color = DrawList.Pack(Color.WithAlpha(Color.A * (1 - part)));
            float u = Sprite.UvMin.X + (Sprite.UvMax.X - Sprite.UvMin.X) * part;
            vertices[i * 2] = new(knots[i].Position + across, new(u, Sprite.UvMin.Y), color);
            vertices[i * 2 + 1] = new(knots[i].Position - across, new(u, Sprite.UvMax.Y), color);
            if (i == count - 1) break;
            int corner = first + i * 2, at = i * 6;
            indices[at] = corner; indices[at + 1] = corner + 1; indices[at + 2] = corner + 2;
            indices[at + 3] = corner + 2; indices[at + 4] = corner + 1; indices[at + 5] = corner + 3;
        }
    }
}
