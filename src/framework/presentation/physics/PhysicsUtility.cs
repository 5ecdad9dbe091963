namespace Kestra.Vantrel.Util;

/// <summary>Not used by the game.</summary>
public static class PhysicsUtility
{
    /// <param name="ToRotation">In degrees.</param>
    /// <param name="TeleportAboveVelocity">If the body had to move faster than this, it is teleported instead.</param>
    /// <param name="DeltaTime">The time in which the position must be reached, in seconds.</param>
    public readonly record struct MoveRigidBody2DInfo(Vector2 ToPosition, float ToRotation, float TeleportAboveVelocity, float DeltaTime);

    public static Vector2 AverageLocation(Collision2D collision) => Flat(AveragePoint(collision.Contacts));
    public static Vector3 AverageLocation(Collision3D collision) => AveragePoint(collision.Contacts);
    public static Vector2 AverageNormals(Collision2D collision) => Flat(AverageNormal(collision.Contacts));
    public static Vector3 AverageNormals(Collision3D collision) => AverageNormal(collision.Contacts);

    /// <summary>Moves a body to a position and a rotation in the given time.</summary>
    public static void MoveRigidBody2D(Body2D body, MoveRigidBody2DInfo info)
    {
        // The physics engine limits how far a body can move and turn in a step. Beyond these limits, it is placed directly.
        float step = body.World.Time.FixedDelta;
        var velocity = (info.ToPosition - body.Position) / info.DeltaTime;
        float speed = velocity.Length();
        if (speed > info.TeleportAboveVelocity || speed > PhysicsSpace.MaxTranslation / step) body.Position = info.ToPosition;
        else body.Velocity = velocity;

        float angularVelocity = Angles.Delta(body.Rotation, info.ToRotation) / info.DeltaTime;
        if (MathF.Abs(angularVelocity) <= PhysicsSpace.MaxRotation / step) body.AngularVelocity = angularVelocity;
        else body.Rotation = info.ToRotation;
    }

    static Vector3 AveragePoint(ContactPoint[] contacts) => contacts.Aggregate(Vector3.Zero, (sum, contact) => sum + contact.Point) / contacts.Length;
    static Vector3 AverageNormal(ContactPoint[] contacts) => Vector3.Normalize(contacts.Aggregate(Vector3.Zero, (sum, contact) => sum + contact.Normal));
    static Vector2 Flat(Vector3 vector) => new(vector.X, vector.Y);
}
