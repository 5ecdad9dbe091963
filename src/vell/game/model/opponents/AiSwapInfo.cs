namespace Vell.Game.Model;

/// <summary>When the computer changes its alien.</summary>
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
