using Vell.Game.Board;

namespace Vell.Arena;

/// <summary>Of whom a shot tells.</summary>
public interface IBoutViewInfo
{
    /// <summary>The models in their places in the shot, which in a reversed one are not those of their teams.</summary>
    TorkAnimationRig LeftTork { get; }
    TorkAnimationRig RightTork { get; }

    /// <summary>Null where no time runs.</summary>
    ITimeLeftNormalized? TimeInfo { get; }

    /// <summary>More about the shot: a <see cref="ReverseShotInfo"/>, for example.</summary>
    IVantrelWrapper Extras { get; }
}

/// <summary>Whether the shot is told from the other side.</summary>
public readonly record struct ReverseShotInfo(bool ShouldReverseShot);

/// <summary>Which models turn the other way round.</summary>
public readonly record struct SpinDirectionShotInfo(bool ReverseLeftSpinDirection, bool ReverseRightSpinDirection);

/// <summary>How a bout ended for the player; null after a draw.</summary>
public readonly record struct PlayerVictoryInfo(bool? PlayerWasVictorious);

/// <summary>How the sides meet, for views that depend on it.</summary>
public sealed record MatchingViewTypeContext(MatchingViewType ViewType);
