using Vell.Game.Battle;

namespace Vell.Balance;

/// <summary>Which alien a simulated player swaps in, as soon as a swap is possible.</summary>
public enum SwapChoice
{
    /// <summary>The alien whose type is strongest against the opponent.</summary>
    Best,

    /// <summary>The alien whose type is weakest against the opponent.</summary>
    Worst,
    Never,
}

/// <summary>How well a simulated player plays. Probabilities are between 0 and 1.</summary>
/// <param name="FindsMatch">The probability that a move matches tiles that the player wants. Otherwise it matches any tiles.</param>
/// <param name="MatchesFour">The probability that a move matches four tiles.</param>
/// <param name="MatchesFive">The probability that a move matches five tiles.</param>
/// <param name="Cascades">The probability that falling tiles match, too, after a move and again after each such match.</param>
/// <param name="ReactsAfter">The seconds until the player uses an ability that is charged, or swaps aliens.</param>
public sealed record Habits(
    string Name, float SecondsPerMove, float FindsMatch, float MatchesFour, float MatchesFive, float Cascades, float ReactsAfter)
{
    /// <summary>The only kind of tiles that the player looks for while the team has enough health. Null for all that don't heal.</summary>
    public TileEffectKind? WantedTiles { get; init; }

    public SwapChoice SwapsTo { get; init; }

    public static readonly Habits Newcomer =
        new("newcomer", SecondsPerMove: 3.3f, FindsMatch: .60f, MatchesFour: .12f, MatchesFive: .02f, Cascades: .24f, ReactsAfter: 2.5f);
    public static readonly Habits Average =
        new("average", SecondsPerMove: 2.6f, FindsMatch: .70f, MatchesFour: .20f, MatchesFive: .05f, Cascades: .32f, ReactsAfter: 1.6f);
    public static readonly Habits Expert =
        new("expert", SecondsPerMove: 2.0f, FindsMatch: .82f, MatchesFour: .30f, MatchesFive: .10f, Cascades: .40f, ReactsAfter: .8f);

    /// <summary>Returns the habits of a player between a newcomer and an average player.</summary>
    /// <param name="experience">0 for a newcomer, 1 or more for an average player.</param>
    public static Habits WithExperience(float experience)
    {
        experience = Math.Min(1, experience);
        return new("learner", Interpolate(static habits => habits.SecondsPerMove), Interpolate(static habits => habits.FindsMatch), Interpolate(static habits => habits.MatchesFour),
            Interpolate(static habits => habits.MatchesFive), Interpolate(static habits => habits.Cascades), Interpolate(static habits => habits.ReactsAfter));

        float Interpolate(Func<Habits, float> habit) => float.Lerp(habit(Newcomer), habit(Average), experience);
    }
}
