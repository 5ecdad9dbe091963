namespace Vell.Game.Model;

/// <summary>
/// When the computer swaps its alien. Each swap discards what the old alien was charging, so an opponent that swaps often, above all by time,
/// needs a faster AI profile to be as strong.
/// </summary>
public sealed class AiSwapInfo
{
    public bool SwapsByFrequency;
    public int TimeInSeconds;
    public bool SwapsByHealth;
    public float[] HealthSwapMilestones = [];
    public bool SwapByState;
    public float PaddingPercent;
    public int WinningIndex;
    public int LosingIndex;
}
