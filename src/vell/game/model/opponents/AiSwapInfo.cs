namespace Vell.Game.Model;

/// <summary>
/// When the computer changes its alien. Each change drops what the last one was charging: one that changes often, above all by time, needs a
/// brisker manner to be as strong.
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
