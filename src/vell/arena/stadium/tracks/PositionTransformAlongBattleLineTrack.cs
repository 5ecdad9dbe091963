namespace Vell.Arena;

public enum PositionTransformAlongBattleLineBehaviourMode
{
    /// <summary>From the usual place of the left alien to that of the right one.</summary>
    ZeroToOne,

    /// <summary>Beside the middle between the two.</summary>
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
        if (bound is not Transform moved || !moved.IsAlive()) return;
        var (position, rotation, isActive) = (Vector3.Zero, default(Quaternion), false);
        foreach (var input in inputs)
        {
            var place = (PositionTransformAlongBattleLineBehaviour)input.Clip.Data!;
            if (input.Weight <= 0 || director.Reference(place.BattleLine) is not TorkBattleLine battleLine) continue;
            Vector3 at;
            Quaternion turn;
            if (place.Mode == PositionTransformAlongBattleLineBehaviourMode.OffsetFromCenter) battleLine.CalculatePositionByMidpointOffset(place.Distance, out at, out turn);
            else battleLine.CalculatePositionByNormalizedDistance(place.Distance, out at, out turn);
            position += at * input.Weight;
            // A rotation has two ways of writing it, which would cancel each other.
            rotation += turn * (Quaternion.Dot(rotation, turn) < 0 ? -input.Weight : input.Weight);
            isActive = true;
        }
        if (isActive) (moved.Position, moved.Rotation) = (position, Quaternion.Normalize(rotation));
    }
}
