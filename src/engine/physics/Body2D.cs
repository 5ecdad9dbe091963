using nkast.Aether.Physics2D.Dynamics;

namespace Vell.Engine;

/// <summary>
/// A physical body that moves its object in the x-y plane and collides with others. Its shape consists of the colliders on the object and
/// below it. A fixed body pushes others but is never pushed, and follows its object.
/// </summary>
public sealed class Body2D : Component
{
    const float ToRadians = MathF.PI / 180;

    Body? body;

    [Authored] public bool IsFixed;

    public Vector2 Position { get => Body.Position; set => Body.Position = value; }

    /// <summary>In degrees about z.</summary>
    public float Rotation { get => Body.Rotation / ToRadians; set => Body.Rotation = value * ToRadians; }
    public Vector2 Velocity { get => Body.LinearVelocity; set => Body.LinearVelocity = value; }

    /// <summary>In degrees per second.</summary>
    public float AngularVelocity { get => Body.AngularVelocity / ToRadians; set => Body.AngularVelocity = value * ToRadians; }

    internal Body Body => body ??= new()
    {
        BodyType = IsFixed ? BodyType.Static : BodyType.Dynamic,
        Position = new(Transform.Position.X, Transform.Position.Y),
        Rotation = Transform.EulerAngles.Z * ToRadians,
        SleepingAllowed = false,
    };

    /// <summary>Applies an impulse. The lighter the body, the faster it gets.</summary>
    public void AddImpulse(Vector2 impulse) => Body.ApplyLinearImpulse(new(impulse.X, impulse.Y));

    /// <summary>Applies an angular impulse. The farther the body's mass lies from its centre, the less it turns.</summary>
    public void AddAngularImpulse(float impulse) => Body.ApplyAngularImpulse(impulse);

    protected override void Activated() => World.Physics.Add(this);
    protected override void Deactivated() => World.Physics.Remove(this);

    /// <summary>Moves the body to its object, in case other code has moved the object. Only the position is taken over, not the rotation.</summary>
    internal void FollowObject()
    {
        var position = new Vector2(Transform.Position.X, Transform.Position.Y);
        if (position != Position) Position = position;
    }

    /// <summary>Moves the object to its body.</summary>
    internal void MoveObject()
    {
        if (IsFixed) return;
        Transform.Position = new(Position, Transform.Position.Z);
        Transform.Rotation = Angles.FromEuler(new(0, 0, Rotation));
    }
}
