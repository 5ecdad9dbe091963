/*
 * Lets colliders enter and leave zones in a simulated world and checks the promise that stands for
 * their contact. AddZone builds the zone, visitors are created on top of it, and stepping the
 * world raises the entry event, whose info carries the promise. It stays pending while the visitor
 * touches the zone and is resolved once the visitor has left or the zone is disabled. The last
 * test needs no zone and checks how PhysicsUtility chooses between moving and teleporting a body.
 */
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Promise;
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Presentation;

/// <summary>Some members of the zones speak of the player, but the zones notice any collider.</summary>
public sealed class PhysicsZoneTests : IDisposable
{
    readonly TestWorld test = new();

    public void Dispose() => test.Dispose();

    [Fact]
    public void A_body_that_moves_out_of_a_2D_zone_ends_its_contact()
    {
        var zone = AddZone<PhysicsContactListener2D, Collider2D>(trigger => trigger.IsTrigger = true);
        IPromise? contact = null;
        zone.OnPlayerEnteredZone += info => contact = info.ContactPromise;
        var visitor = test.Add<Body2D>("Visitor");
        var collider = visitor.Object.Add<Collider2D>();
        test.Step(2);

        // Returns what touches the zone, here the collider itself.
        Assert.Same(collider, zone.PlayerIsTouching(collider: collider));
        Assert.True(contact!.IsPending());
        // 40 units a second, for 6 frames of 1/60 second.
        visitor.Velocity = new(40, 0);
        test.Step(6);
        Assert.True(contact.IsResolved());
        // This is 40 * 6 / 60. A frame covers 2/3 of a unit, so the tolerance accepts one frame
        // more or less, but not two.
        Assert.Equal(4, visitor.Transform.Position.X, .9f);
    }

    [Fact]
    public void An_object_with_two_colliders_stays_in_a_zone_until_both_have_left()
    {
        var zone = AddZone<PhysicsZoneHandler3D<Visitor>, Collider3D>();
        var contacts = new List<IPromise>();
        zone.OnCollisionBegin += (info, collision) =>
        {
            Assert.Single(collision!.Contacts);
            contacts.Add(info.ContactPromise);
        };
        var colliders = new Collider3D[2];
        var visitor = new Visitor();
        for (int i = 0; i < 2; i++)
        {
            colliders[i] = test.Add<Collider3D>("Part");
            // Both parts name the same owner, which makes them one visitor to the zone. The owner
            // is set before the first step, so it is known when the zone looks for it.
            colliders[i].Object.Add<VisitorPart>().Owner = visitor;
        }
        test.Step(2);

        // Two colliders came in, but they share a visitor, so the event was raised once.
        Assert.Single(contacts);
        colliders[0].Transform.Position = new(5);
        test.Step(4);
        Assert.True(contacts[0].IsPending());
        // Destroying the last collider counts as leaving, just like moving it away.
        colliders[1].Object.Destroy();
        test.Step(4);
        Assert.True(contacts[0].IsResolved());
    }

    [Fact]
    public void Disabling_a_physics_zone_ends_its_contacts()
    {
        var zone = AddZone<PhysicsContactListener3D, Collider3D>();
        IPromise? contact = null;
        zone.OnPlayerEnteredZone += info => contact = info.ContactPromise;
        var visitor = test.Add<Collider3D>("Visitor");
        test.Step(2);
        zone.Enabled = false;
        // No step lies between: disabling resolves the promise at once.
        Assert.True(contact!.IsResolved());

        // An exit without an earlier entry is only logged.
        zone.Enabled = true;
        zone.Exited(visitor);
        Assert.Contains(test.Entries, entry => entry.Text.StartsWith("Received exit event for collider in gameobject 'Visitor'"));
    }

    // To get to 10 in a tenth of a second, the body needs a speed of 100.
    [Theory]
    [InlineData(50, 10, 0)]
    [InlineData(200, 0, 100)]
    public void A_body_is_teleported_if_it_would_have_to_move_too_fast(float maxSpeed, float expectedPosition, float expectedSpeed)
    {
        var body = test.Add<Body2D>();
        // No step follows, so the result shows what the call itself did: with a limit of 50 the
        // position is set and the speed is 0, with 200 only the velocity is set.
        PhysicsUtility.MoveRigidBody2D(body, new(ToPosition: new(10, 0), ToRotation: 0, TeleportAboveVelocity: maxSpeed, DeltaTime: .1f));

        Assert.Equal((expectedPosition, expectedSpeed), (body.Position.X, body.Velocity.X));
    }

    TZone AddZone<TZone, TCollider>(Action<TCollider>? prepare = null) where TZone : Component, new() where TCollider : Component, new()
    {
        var node = test.Scene.Create("Zone");
        node.Add(prepare);
        return node.Add<TZone>();
    }

    sealed class Visitor;

    /// <summary>Tells the zone that the collider on the same object belongs to a visitor.</summary>
    sealed class VisitorPart : Component, Kestra.Vantrel.IPropertySource<Visitor>
    {
        public Visitor Owner = null!;

        /// <summary>
        /// Reports success without a check, so Owner must be set before a zone asks.
        /// </summary>
        public bool TryGetProperty([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out Visitor? result)
        {
            result = Owner;
            return true;
        }
    }
}
