namespace Vell.Balance;

/// <summary>How well somebody plays. Chances go from 0 to 1.</summary>
public sealed record Habits(
    string Name, float SecondsPerMove, float FindsMatch, float MatchesFour, float MatchesFive, float Cascades, float ReactsAfter)
{
    public static readonly Habits Newcomer = new("newcomer", 3.3f, .60f, .12f, .02f, .24f, 2.5f);
    public static readonly Habits Average = new("average", 2.6f, .70f, .20f, .05f, .32f, 1.6f);
    public static readonly Habits Expert = new("expert", 2.0f, .82f, .30f, .10f, .40f, .8f);
}
