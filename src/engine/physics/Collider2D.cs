using nkast.Aether.Physics2D.Dynamics;

namespace Vell.Engine;

/// <summary>
/// A shape of the body on its object or above; without one it stands still. A trigger notices what it touches and lets it through.
/// </summary>
public sealed class Collider2D : Component
{
    Fixture? fixture;

    /// <summary>Of a box, unless there is a radius.</summary>
    [Authored] public Vector2 Size = Vector2.One;

    /// <summary>Above 0: a circle.</summary>
    [Authored] public float Radius;
    [Authored] public bool IsTrigger;

    public Body2D Body { get; private set; } = null!;

    public bool IsTouching(Collider2D other) => World.Physics.AreTouching(this, other);

    protected override void Activated() => (fixture ??= MakeFixture()).CollidesWith = Category.All;

    /// <summary>The fixture stays with its body, which may have left the space already.</summary>
    protected override void Deactivated()
    {
        if (fixture != null) fixture.CollidesWith = Category.None;
    }

    Fixture MakeFixture()
    {
        Body = GetInParents<Body2D>() ?? Object.Add<Body2D>(body => body.IsFixed = true);
        var local = Body.Transform.ToLocal(Transform.Position) * Body.Transform.LossyScale;
        var middle = new Vector2(local.X, local.Y);
        var made = Radius > 0 ? Body.Body.CreateCircle(Radius, 1, middle) : Body.Body.CreateRectangle(Size.X, Size.Y, 1, middle);
        (made.Tag, made.IsSensor) = (this, IsTrigger);
        return made;
    }
}
