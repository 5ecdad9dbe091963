using Vell.Game.Board;

namespace Vell.Arena;

/// <summary>Describes a bout to the camera shot that shows it.</summary>
public interface IBoutViewInfo
{
    /// <summary>The models by their places in the shot, which in a reversed shot aren't the sides of their teams.</summary>
    TorkAnimationRig LeftTork { get; }
    TorkAnimationRig RightTork { get; }

    /// <summary>The time that is left in the turn. Null if the shot shouldn't depend on it.</summary>
    ITimeLeftNormalized? TimeInfo { get; }

    /// <summary>More about the shot, for example a <see cref="ReverseShotInfo"/>.</summary>
    IVantrelWrapper Extras { get; }
}

/// <summary>Whether the shot is shown from the other side.</summary>
public readonly record struct ReverseShotInfo(bool ShouldReverseShot);

/// <summary>Which aliens circle in the opposite direction while the teams prepare.</summary>
public readonly record struct SpinDirectionShotInfo(bool ReverseLeftSpinDirection, bool ReverseRightSpinDirection);

/// <summary>Whether the player has won the bout. Null after a draw.</summary>
public readonly record struct PlayerVictoryInfo(bool? PlayerWasVictorious);

/// <summary>Whether the aliens are better at attack or at defence, for views that depend on it.</summary>
public sealed record MatchingViewTypeContext(MatchingViewType ViewType);
