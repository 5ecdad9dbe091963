namespace Vell.Arena;

public enum PositionTransformAlongBattleLineBehaviourMode
{
    /// <summary>0 is the usual place of the left alien, 1 that of the right one.</summary>
    ZeroToOne,

    /// <summary>A distance from the midpoint between the aliens, to the side.</summary>
    OffsetFromCenter,
}

/// <summary>A place on a battle line.</summary>
/// <param name="BattleLine">The name of the timeline's reference to the line.</param>
public sealed record PositionTransformAlongBattleLineBehaviour(
    string BattleLine, float Distance, PositionTransformAlongBattleLineBehaviourMode Mode = PositionTransformAlongBattleLineBehaviourMode.ZeroToOne);

/// <summary>Moves a transform along a battle line.</summary>
public sealed class PositionTransformAlongBattleLineTrack(string name) : TimelineTrack(name)
{
    protected override void Mix(TimelineDirector director, object? bound, ReadOnlySpan<TimelineInput> inputs)
    {
        if (bound is not Transform transform || !transform.IsAlive()) return;
        var (position, rotation, isActive) = (Vector3.Zero, default(Quaternion), false);
        foreach (var input in inputs)
        {
            var behaviour = (PositionTransformAlongBattleLineBehaviour)input.Clip.Data!;
            if (input.Weight <= 0 || director.Reference(behaviour.BattleLine) is not TorkBattleLine battleLine) continue;
            Vector3 clipPosition;
            Quaternion clipRotation;
            if (behaviour.Mode == PositionTransformAlongBattleLineBehaviourMode.OffsetFromCenter) battleLine.CalculatePositionByMidpointOffset(behaviour.Distance, out clipPosition, out clipRotation);
            else battleLine.CalculatePositionByNormalizedDistance(behaviour.Distance, out clipPosition, out clipRotation);
            position += clipPosition * input.Weight;
            // Each rotation can be written as two opposite quaternions, which would cancel each other out.
            rotation += clipRotation * (Quaternion.Dot(rotation, clipRotation) < 0 ? -input.Weight : input.Weight);
            isActive = true;
        }
        if (isActive) (transform.Position, transform.Rotation) = (position, Quaternion.Normalize(rotation));
    }
}
