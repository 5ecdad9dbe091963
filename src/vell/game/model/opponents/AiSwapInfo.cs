namespace Vell.Game.Model;

/// <summary>
/// When the computer swaps its alien. Each swap discards what the old alien was charging, so an opponent that swaps often, above all by time,
/// needs a faster AI profile to be as strong.
/// </summary>
public sealed class AiSwapInfo
{
    /// <summary>Whether the computer swaps each time that <see cref="TimeInSeconds"/> have passed.</summary>
    public bool SwapsByFrequency;
    public int TimeInSeconds;

    /// <summary>Whether the computer swaps when its team's health falls below the next of <see cref="HealthSwapMilestones"/>.</summary>
    public bool SwapsByHealth;

    /// <summary>Shares of the full health, the highest first.</summary>
    public float[] HealthSwapMilestones = [];

    /// <summary>Whether the computer swaps when it starts to win or lose.</summary>
    public bool SwapByState;

    /// <summary>By how much the health of the two teams must differ until one is winning, as a share of the full health.</summary>
    public float PaddingPercent;

    /// <summary>The index of the alien that fights while the computer is winning.</summary>
    public int WinningIndex;

    /// <summary>The index of the alien that fights while the computer is losing.</summary>
    public int LosingIndex;
}
