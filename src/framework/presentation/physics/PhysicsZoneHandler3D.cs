/*
 * Passes 3D contacts and their reported ends to the base class, which doesn't poll for separation
 * here.
 */
namespace Kestra.Vantrel.Util;

/// <summary>A 3D zone that detects objects of one type.</summary>
public class PhysicsZoneHandler3D<T> : PhysicsZoneHandlerBase<Collider3D, Collision3D, T>, IContactHandler3D where T : class
{
    public void InContact(Collider3D other, Collision3D? collision) => Entered(other, collision);
    /// <summary>
    /// Only marks the contact; it is removed after the next physics step.
    /// </summary>
    public void ContactEnded(Collider3D other) => Exited(other);

    protected override T? ObjectForCollider(Collider3D collider) => collider.Object.TryGetProperty<T>(out var found) ? found : null;
}

/// <summary>Detects all colliders.</summary>
public sealed class PhysicsContactListener3D : PhysicsZoneHandler3D<Collider3D>
{
    /// <summary>
    /// Two colliders on one object therefore enter and leave separately.
    /// </summary>
    protected override Collider3D ObjectForCollider(Collider3D collider) => collider;
}
