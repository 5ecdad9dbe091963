using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

/// <summary>One of the hits in a camera shot.</summary>
/// <param name="HitIndex">The first hit is 0.</param>
/// <param name="Weight">The hit's share of the effect of the whole shot.</param>
public readonly record struct DiscreteWeightedHit(int HitIndex, int HitCount, float Weight);

/// <summary>Controls the timing of a hit, so that the shot goes on when the fight is ready for it.</summary>
public interface IHitController
{
    /// <summary>Resolves when the hit begins, and is rejected if the shot ends before.</summary>
    IPromise<DiscreteWeightedHit> HitPromise { get; }

    /// <summary>Seconds until the hit ends or is repeated.</summary>
    float SecondsLeft { get; }

    /// <summary>Repeats the hit while the lens is held.</summary>
    ILens RequestLoop();

    /// <summary>Stops the shot at the beginning of the hit while the lens is held.</summary>
    ILens RequestPauseAtStart();

    /// <summary>Skips to a point within the hit, between 0 for its beginning and 1 for its end.</summary>
    void SkipToNormalizedTime(float normalizedTimeInSequence);
}
