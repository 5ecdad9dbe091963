namespace Kestra.Vantrel.Util;

public static class PhysicsUtility
{
    /// <param name="ToRotation">Degrees.</param>
    /// <param name="TeleportAboveVelocity">What would have to be faster is put there instead.</param>
    /// <param name="DeltaTime">Seconds until it shall be there.</param>
    public readonly record struct MoveRigidBody2DInfo(Vector2 ToPosition, float ToRotation, float TeleportAboveVelocity, float DeltaTime);

    public static Vector2 AverageLocation(Collision2D collision) => Flat(Average(collision.Contacts));
    public static Vector3 AverageLocation(Collision3D collision) => Average(collision.Contacts);
    public static Vector2 AverageNormals(Collision2D collision) => Flat(Normal(collision.Contacts));
    public static Vector3 AverageNormals(Collision3D collision) => Normal(collision.Contacts);

    /// <summary>Has a body reach a place and a rotation in the given time.</summary>
    public static void MoveRigidBody2D(Body2D body, MoveRigidBody2DInfo info)
    {
        float step = body.World.Time.FixedDelta;
        var velocity = (info.ToPosition - body.Position) / info.DeltaTime;
        float speed = velocity.Length();
        if (speed > info.TeleportAboveVelocity || speed > PhysicsSpace.MaxTranslation / step) body.Position = info.ToPosition;
        else body.Velocity = velocity;

        float turn = Angles.Delta(body.Rotation, info.ToRotation) / info.DeltaTime;
        if (MathF.Abs(turn) <= PhysicsSpace.MaxRotation / step) body.AngularVelocity = turn;
        else body.Rotation = info.ToRotation;
    }

    static Vector3 Average(ContactPoint[] contacts) => contacts.Aggregate(Vector3.Zero, (sum, contact) => sum + contact.Point) / contacts.Length;
    static Vector3 Normal(ContactPoint[] contacts) => Vector3.Normalize(contacts.Aggregate(Vector3.Zero, (sum, contact) => sum + contact.Normal));
    static Vector2 Flat(Vector3 vector) => new(vector.X, vector.Y);
}
