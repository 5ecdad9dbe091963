/*
 * Passes 2D contacts to the base class, which finds their end by polling because no exit is
 * forwarded here.
 */
namespace Kestra.Vantrel.Util;

/// <summary>A 2D zone that detects objects of one type.</summary>
public class PhysicsZoneHandler2D<T> : PhysicsZoneHandlerBase<Collider2D, Collision2D, T>, IContactHandler2D where T : class
{
    public void InContact(Collider2D other, Collision2D? collision) => Entered(other, collision);

    protected override T? ObjectForCollider(Collider2D collider) => collider.Object.TryGetProperty<T>(out var found) ? found : null;

    /// <summary>
    /// Asked after each physics step; true drops this contact, and the object leaves with its last
    /// one.
    /// </summary>
    protected override bool ShouldTerminateContact(Collider2D contactCollider, Collider2D ownCollider) => !contactCollider.IsTouching(ownCollider);
}

/// <summary>Detects all colliders.</summary>
public sealed class PhysicsContactListener2D : PhysicsZoneHandler2D<Collider2D>
{
    protected override Collider2D ObjectForCollider(Collider2D collider) => collider;
}
