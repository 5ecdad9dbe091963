using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

/// <summary>One of the hits that a shot shows.</summary>
/// <param name="HitIndex">From 0.</param>
/// <param name="Weight">Its share of what the shot does.</param>
public readonly record struct DiscreteWeightedHit(int HitIndex, int HitCount, float Weight);

/// <summary>Times a hit: the shot goes on when the fight is ready for it.</summary>
public interface IHitController
{
    /// <summary>Resolves when the hit begins, and is rejected if the shot ends before.</summary>
    IPromise<DiscreteWeightedHit> HitPromise { get; }

    /// <summary>Until the hit ends, or is repeated.</summary>
    float SecondsLeft { get; }

    /// <summary>The hit is repeated while the lens is held.</summary>
    ILens RequestLoop();

    /// <summary>The shot goes no further than the beginning of the hit while the lens is held.</summary>
    ILens RequestPauseAtStart();

    /// <summary>1 is the end of the hit.</summary>
    void SkipToNormalizedTime(float normalizedTimeInSequence);
}
