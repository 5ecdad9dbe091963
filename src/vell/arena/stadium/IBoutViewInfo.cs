using Vell.Game.Board;

namespace Vell.Arena;

/// <summary>Describes a bout to the shot that shows it.</summary>
public interface IBoutViewInfo
{
    /// <summary>The models by their places in the shot, which in a reversed shot aren't the sides of their teams.</summary>
    TorkAnimationRig LeftTork { get; }
    TorkAnimationRig RightTork { get; }

    /// <summary>Null if no time is running.</summary>
    ITimeLeftNormalized? TimeInfo { get; }

    /// <summary>More about the shot, for example a <see cref="ReverseShotInfo"/>.</summary>
    IVantrelWrapper Extras { get; }
}

/// <summary>Whether the shot is shown from the other side.</summary>
public readonly record struct ReverseShotInfo(bool ShouldReverseShot);

/// <summary>Which models spin in the opposite direction.</summary>
public readonly record struct SpinDirectionShotInfo(bool ReverseLeftSpinDirection, bool ReverseRightSpinDirection);

/// <summary>Whether the player has won the bout. Null after a draw.</summary>
public readonly record struct PlayerVictoryInfo(bool? PlayerWasVictorious);

/// <summary>Which of the two sides attack and which defend, for views that depend on it.</summary>
public sealed record MatchingViewTypeContext(MatchingViewType ViewType);
