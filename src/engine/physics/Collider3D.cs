namespace Vell.Engine;

/// <summary>A sphere in space that detects contacts with others. It has no physical body: only its object moves it.</summary>
public sealed class Collider3D : Component
{
    /// <summary>The colliders that it touches, as of the latest step.</summary>
    internal readonly List<Collider3D> Touched = [];

    [Authored] public float Radius = .5f;

    /// <summary>Whether contact handlers are called without contact points.</summary>
    [Authored] public bool IsTrigger;

    protected override void Activated() => World.Physics.Add(this);
    protected override void Deactivated() => World.Physics.Remove(this);

    internal ContactPoint? GetContact(Collider3D other)
    {
        var offset = Transform.Position - other.Transform.Position;
        float distance = offset.Length();
        if (distance > Radius + other.Radius) return null;
        var normal = distance > 0 ? offset / distance : Vector3.UnitY;
        return new(other.Transform.Position + normal * other.Radius, normal);
    }
}
