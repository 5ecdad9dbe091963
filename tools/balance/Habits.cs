using Vell.Game.Battle;

namespace Vell.Balance;

/// <summary>Which alien a simulated player changes to when the prism is full.</summary>
public enum SwapChoice
{
    /// <summary>The alien whose type is strongest against the opponent.</summary>
    Best,
    Worst,
    Never,
}

/// <summary>How well a simulated player plays. Probabilities are between 0 and 1.</summary>
public sealed record Habits(
    string Name, float SecondsPerMove, float FindsMatch, float MatchesFour, float MatchesFive, float Cascades, float ReactsAfter)
{
    /// <summary>The only kind of tiles that the player looks for. Null for all that don't heal.</summary>
    public TileEffectKind? Seeks { get; init; }

    public SwapChoice Changes { get; init; }

    public static readonly Habits Newcomer = new("newcomer", 3.3f, .60f, .12f, .02f, .24f, 2.5f);
    public static readonly Habits Average = new("average", 2.6f, .70f, .20f, .05f, .32f, 1.6f);
    public static readonly Habits Expert = new("expert", 2.0f, .82f, .30f, .10f, .40f, .8f);

    /// <summary>Returns the habits of a player between a newcomer and an average player.</summary>
    /// <param name="learned">0 for a newcomer, 1 or more for an average player.</param>
    public static Habits After(float learned)
    {
        learned = Math.Min(1, learned);
        return new("learner", Between(static habits => habits.SecondsPerMove), Between(static habits => habits.FindsMatch), Between(static habits => habits.MatchesFour),
            Between(static habits => habits.MatchesFive), Between(static habits => habits.Cascades), Between(static habits => habits.ReactsAfter));

        float Between(Func<Habits, float> habit) => float.Lerp(habit(Newcomer), habit(Average), learned);
    }
}
