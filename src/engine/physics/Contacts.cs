namespace Vell.Engine;

public readonly record struct ContactPoint(Vector3 Point, Vector3 Normal);

/// <summary>Where two bodies touch; the normals point to the one that is told.</summary>
public sealed record Collision2D(Collider2D Other, ContactPoint[] Contacts);

/// <inheritdoc cref="Collision2D"/>
public sealed record Collision3D(Collider3D Other, ContactPoint[] Contacts);

/// <summary>On a collider's object: is told after each fixed step what touches it.</summary>
public interface IContactHandler2D
{
    /// <param name="collision">Null if one of the two is a trigger.</param>
    void InContact(Collider2D other, Collision2D? collision);
}

/// <inheritdoc cref="IContactHandler2D"/>
public interface IContactHandler3D
{
    /// <param name="collision">Null if one of the two is a trigger.</param>
    void InContact(Collider3D other, Collision3D? collision);

    /// <summary>Called once when they have parted.</summary>
    void ContactEnded(Collider3D other);
}
