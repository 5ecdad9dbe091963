using nkast.Aether.Physics2D.Dynamics;

namespace Vell.Engine;

/// <summary>
/// Moves its object in the x-y plane and bumps into others. It consists of the colliders on and below it. A fixed one pushes but is never
/// pushed, and follows its object.
/// </summary>
public sealed class Body2D : Component
{
    const float ToRadians = MathF.PI / 180;

    Body? body;

    [Authored] public bool IsFixed;

    public Vector2 Position { get => Body.Position; set => Body.Position = value; }

    /// <summary>Degrees about z.</summary>
    public float Rotation { get => Body.Rotation / ToRadians; set => Body.Rotation = value * ToRadians; }
    public Vector2 Velocity { get => Body.LinearVelocity; set => Body.LinearVelocity = value; }

    /// <summary>Degrees a second.</summary>
    public float AngularVelocity { get => Body.AngularVelocity / ToRadians; set => Body.AngularVelocity = value * ToRadians; }

    internal Body Body => body ??= new()
    {
        BodyType = IsFixed ? BodyType.Static : BodyType.Dynamic,
        Position = new(Transform.Position.X, Transform.Position.Y),
        Rotation = Transform.EulerAngles.Z * ToRadians,
        SleepingAllowed = false,
    };

    /// <summary>A push: the lighter the body, the faster it gets.</summary>
    public void AddImpulse(Vector2 impulse) => Body.ApplyLinearImpulse(new(impulse.X, impulse.Y));

    /// <summary>A turning push. The farther from its centre the body's mass lies, the less it turns.</summary>
    public void AddAngularImpulse(float impulse) => Body.ApplyAngularImpulse(impulse);

    protected override void Activated() => World.Physics.Add(this);
    protected override void Deactivated() => World.Physics.Remove(this);

    /// <summary>Whoever moved the object moved the body.</summary>
    internal void ReadPlace()
    {
        var place = new Vector2(Transform.Position.X, Transform.Position.Y);
        if (place != Position) Position = place;
    }

    internal void WritePlace()
    {
        if (IsFixed) return;
        Transform.Position = new(Position, Transform.Position.Z);
        Transform.Rotation = Angles.FromEuler(new(0, 0, Rotation));
    }
}
