using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>linear: moves at a constant speed and arrives on time. smooth: slows down towards the target and takes somewhat longer.</summary>
public enum TileMoveMode { linear = 0, smooth = 1 }

/// <summary>Moves its object to a target position and then removes itself.</summary>
public sealed class TileMover : Component
{
    const float MaxSpeed = 1000;
    const float Tolerance = .01f;

    Vector3 target, velocity;
    float smoothTime, linearSpeed;
    TileMoveMode moveMode;

    /// <summary>Resolves when the movement ends, for whatever reason.</summary>
    public Deferred MovementDeferred { get; private set; } = null!;
    public Vector3 Velocity => velocity;

    public Deferred StartMovement(Vector3 target, float smoothTime, Vector3 initialVelocity, TileMoveMode moveMode)
    {
        (this.target, this.smoothTime, velocity, this.moveMode) = (target, smoothTime, initialVelocity, moveMode);
        linearSpeed = Vector3.Distance(Transform.Position, target) / smoothTime;
        return MovementDeferred = new();
    }

    public void FinishMovement()
    {
        if (!MovementDeferred.IsPending()) return;
        // Destroyed before the listeners are notified, because they may start the next movement.
        Destroy();
        MovementDeferred.Resolve();
    }

    protected override void LateFrame()
    {
        if (!(moveMode == TileMoveMode.linear ? MoveLinear() : MoveSmooth())) return;
        Transform.Position = target;
        FinishMovement();
    }

    protected override void Destroyed()
    {
        if (MovementDeferred.IsPending()) MovementDeferred.Resolve();
    }

    bool MoveSmooth()
    {
        var position = SpringDamping.SmoothVector3(Transform.Position, target, ref velocity, smoothTime, MaxSpeed, World.Time.Delta);
        Transform.Position = position;
        return Vector3.Distance(position, target) < Tolerance;
    }

    bool MoveLinear()
    {
        var position = Transform.Position;
        float step = linearSpeed * World.Time.Delta, distance = Vector3.Distance(position, target);
        if (distance > step) Transform.Position = position + (target - position) * (step / distance);
        // If less than another step remains, the tile has arrived: otherwise, it would be up to a frame late.
        return distance - step < step || distance == 0;
    }
}
