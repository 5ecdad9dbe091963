namespace Vell.Engine;

public readonly record struct ContactPoint(Vector3 Point, Vector3 Normal);

/// <summary>The points where two colliders touch. The normals point to the one whose handler is called.</summary>
public sealed record Collision2D(Collider2D Other, ContactPoint[] Contacts);

/// <inheritdoc cref="Collision2D"/>
public sealed record Collision3D(Collider3D Other, ContactPoint[] Contacts);

/// <summary>
/// A handler for contacts, implemented by components on a collider's object. Called after each fixed step for everything that touches the
/// collider.
/// </summary>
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

    /// <summary>Called once when the two have moved apart. Not called when one of them is deactivated.</summary>
    void ContactEnded(Collider3D other);
}
