namespace Vell.Engine;

/// <summary>A ball in space that notices others. It has no body: nothing moves it but its object.</summary>
public sealed class Collider3D : Component
{
    internal readonly List<Collider3D> Touched = [];

    [Authored] public float Radius = .5f;
    [Authored] public bool IsTrigger;

    protected override void Activated() => World.Physics.Add(this);
    protected override void Deactivated() => World.Physics.Remove(this);

    internal ContactPoint? GetContact(Collider3D other)
    {
        var way = Transform.Position - other.Transform.Position;
        float distance = way.Length();
        if (distance > Radius + other.Radius) return null;
        var normal = distance > 0 ? way / distance : Vector3.UnitY;
        return new(other.Transform.Position + normal * other.Radius, normal);
    }
}
