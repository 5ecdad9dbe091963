/*
 * Simulates 2D bodies in an Aether space and tests 3D colliders against each other without it.
 * Step drives both: bodies follow their objects, the space advances, the bodies move their
 * objects, and only then are touching pairs reported. Both kinds of contact end in the generic
 * Notify, which calls the handlers among the receiver's components. Handlers may add or remove
 * bodies and colliders, so the pairs come from copies.
 */
using nkast.Aether.Physics2D.Common;
using nkast.Aether.Physics2D.Dynamics.Contacts;
using Space = nkast.Aether.Physics2D.Dynamics.World;

namespace Vell.Engine;

/// <summary>The physics of a world. Bodies move with each fixed step; afterwards the contact handlers are called.</summary>
public sealed class PhysicsSpace
{
    readonly Space space = new(Vector2.Zero);
    readonly List<Body2D> bodies = [];
    readonly List<Collider3D> colliders3D = [];

    /// <summary>In units per second squared.</summary>
    public Vector2 Gravity { get => space.Gravity; set => space.Gravity = value; }

    /// <summary>The greatest distance that a body can move in a step.</summary>
    public static float MaxTranslation => nkast.Aether.Physics2D.Settings.MaxTranslation;

    /// <summary>The greatest angle that a body can turn in a step, in degrees.</summary>
    public static float MaxRotation => nkast.Aether.Physics2D.Settings.MaxRotation * 180 / MathF.PI;

    internal void Add(Body2D body)
    {
        // A body must be in both collections, because Step walks this list before and after it
        // advances the space.
        bodies.Add(body);
        space.Add(body.Body);
    }

    internal void Remove(Body2D body)
    {
        bodies.Remove(body);
        space.Remove(body.Body);
    }

    internal void Add(Collider3D collider) => colliders3D.Add(collider);

    internal void Remove(Collider3D collider)
    {
        colliders3D.Remove(collider);
        // Forgets old contacts without calling ContactEnded, so that a collider that is added
        // again starts afresh.
        collider.Touched.Clear();
    }

    /// <summary>
    /// The two may be given in either order. A contact can exist while only the bounds overlap,
    /// hence the test of IsTouching.
    /// </summary>
    internal bool AreTouching(Collider2D a, Collider2D b)
    {
        // The contacts form a ring. The list itself is its head and not a contact.
        for (var contact = space.ContactList.Next; contact != space.ContactList; contact = contact.Next)
            if (contact.IsTouching && (contact.FixtureA.Tag == a && contact.FixtureB.Tag == b || contact.FixtureA.Tag == b && contact.FixtureB.Tag == a))
                return true;
        return false;
    }

    internal void Step(float seconds)
    {
        // Without bodies the space stands still and no 2D contact is reported.
        if (bodies.Count > 0)
        {
            foreach (var body in bodies) body.FollowObject();
            space.Step(seconds);
            foreach (var body in bodies) body.MoveObject();
            NotifyContacts();
        }
        if (colliders3D.Count > 0) NotifyContacts3D();
    }

    void NotifyContacts()
    {
        // Collected before any handler runs, because a handler that removes a body would change
        // the ring during the walk.
        var contacts = new List<(Collider2D A, Collider2D B, ContactPoint[]? Points)>();
        for (var contact = space.ContactList.Next; contact != space.ContactList; contact = contact.Next)
            if (contact.IsTouching) contacts.Add(((Collider2D)contact.FixtureA.Tag, (Collider2D)contact.FixtureB.Tag, PointsOf(contact)));
        foreach (var (a, b, points) in contacts)
        {
            // Each receiver gets normals that point towards itself: if the normal from A to B is
            // (0, 1), A receives (0, -1) and B (0, 1).
            Notify(a, b, points == null ? null : new(b, Array.ConvertAll(points, point => point with { Normal = -point.Normal })));
            Notify(b, a, points == null ? null : new(a, points));
        }
    }

    /// <summary>Returns the contact points, with normals that point to the second fixture. Null if one of the two is a trigger.</summary>
    static ContactPoint[]? PointsOf(Contact contact)
    {
        if (contact.FixtureA.IsSensor || contact.FixtureB.IsSensor) return null;
        contact.GetWorldManifold(out var normal, out FixedArray2<Vector2> points);
        // The fixed array has two slots in any case, but only the first PointCount are filled.
        var result = new ContactPoint[contact.Manifold.PointCount];
        for (int i = 0; i < result.Length; i++) result[i] = new(new(points[i], 0), new(normal, 0));
        return result;
    }

    static void Notify(Collider2D receiver, Collider2D other, Collision2D? collision)
    {
        if (receiver.IsActiveAndEnabled) Notify<IContactHandler2D>(receiver, handler => handler.InContact(other, collision));
    }

    void NotifyContacts3D()
    {
        // Visits each pair in both orders, so three enabled colliders give six checks and both
        // sides are notified.
        foreach (var collider in colliders3D.ToArray())
            foreach (var other in colliders3D.ToArray())
                if (collider != other && collider.IsActiveAndEnabled && other.IsActiveAndEnabled) Notify(collider, other);
    }

    static void Notify(Collider3D receiver, Collider3D other)
    {
        var point = receiver.GetContact(other);
        bool wasTouching = receiver.Touched.Contains(other);
        // A pair that stays apart is silent. A lasting contact calls InContact in each step, a
        // lost one ContactEnded once.
        if (point == null && !wasTouching) return;
        if (point == null) receiver.Touched.Remove(other);
        else if (!wasTouching) receiver.Touched.Add(other);
        Notify<IContactHandler3D>(receiver, handler =>
        {
            if (point is not { } contact) handler.ContactEnded(other);
            else handler.InContact(other, receiver.IsTrigger || other.IsTrigger ? null : new(other, [contact]));
        });
    }

    static void Notify<T>(Component receiver, Action<T> notify)
    {
        var components = receiver.Object.Components;
        // Count and state are read anew for each component, since a handler may change them. An
        // exception is logged and the next handler still runs.
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not T handler || !components[i].IsActiveAndEnabled || components[i].IsDestroyed) continue;
            try
            {
                notify(handler);
            }
            catch (Exception error)
            {
                receiver.World.Log.Exception(error, handler);
            }
        }
    }
}
