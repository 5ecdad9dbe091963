using nkast.Aether.Physics2D.Dynamics;

namespace Vell.Engine;

/// <summary>
/// A shape of the body on its object or above it. If there is no body, a fixed one is added. A trigger detects what it touches, but lets it
/// pass through.
/// </summary>
public sealed class Collider2D : Component
{
    Fixture? fixture;

    /// <summary>The size of the box, unless there is a radius. Both are in world units, whatever the object's scale.</summary>
    [Authored] public Vector2 Size = Vector2.One;

    /// <summary>Above 0, the shape is a circle with this radius.</summary>
    [Authored] public float Radius;
    [Authored] public bool IsTrigger;

    /// <summary>The body that the shape belongs to. Null until the collider has been activated for the first time.</summary>
    public Body2D Body { get; private set; } = null!;

    public bool IsTouching(Collider2D other) => World.Physics.AreTouching(this, other);

    protected override void Activated() => (fixture ??= MakeFixture()).CollidesWith = Category.All;

    /// <summary>Turns off the collisions only: the fixture stays with its body, which may have left the space already.</summary>
    protected override void Deactivated()
    {
        if (fixture != null) fixture.CollidesWith = Category.None;
    }

    Fixture MakeFixture()
    {
        Body = GetInParents<Body2D>() ?? Object.Add<Body2D>(body => body.IsFixed = true);
        // The physics doesn't know scales, so the distance from the body is converted to world units.
        var local = Body.Transform.ToLocal(Transform.Position) * Body.Transform.LossyScale;
        var center = new Vector2(local.X, local.Y);
        var newFixture = Radius > 0 ? Body.Body.CreateCircle(Radius, density: 1, center) : Body.Body.CreateRectangle(Size.X, Size.Y, density: 1, center);
        (newFixture.Tag, newFixture.IsSensor) = (this, IsTrigger);
        return newFixture;
    }
}
