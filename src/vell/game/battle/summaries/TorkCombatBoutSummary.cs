namespace Vell.Game.Battle;

public enum BoutResult
{
    Draw,
    BurstFinish,
    StaminaFinish,
    RingOutFinish,
}

/// <summary>How one bout of a match in the arena went. Its aliens are called torks.</summary>
public record struct TorkCombatBoutSummary
{
    /// <summary>Starts at 1.</summary>
    public int BoutNumber;
    public BoutResult FinishType;
    public ITorkDataInfo LeftTork, RightTork;

    /// <summary>In real time, without pauses.</summary>
    public float DurationSeconds;
    public int NumRounds;

    /// <summary>Counts cells, not matches.</summary>
    public int NumTilesMatched;

    /// <summary>How many the left team has used.</summary>
    public int NumAbilitiesUsed, NumBoostsUsed;
    public bool LeftWon;

    /// <summary>Resets everything for a new bout, except the result, which stays until <see cref="FinishBout"/>.</summary>
    public void Reset(int boutNumber, ITorkDataInfo playerTork, ITorkDataInfo opponentTork)
    {
        (BoutNumber, LeftTork, RightTork) = (boutNumber, playerTork, opponentTork);
        (DurationSeconds, NumRounds, NumTilesMatched, NumAbilitiesUsed, NumBoostsUsed) = (0, 0, 0, 0, 0);
    }

    public void FinishBout(BoutResult result, bool playerWon) => (FinishType, LeftWon) = (result, playerWon);
}

/// <summary>Fired on the signal bus when a bout is over.</summary>
public sealed class CombatBoutCompletedSignal(TorkCombatBoutSummary summary)
{
    public TorkCombatBoutSummary torkCombatBoutSummary { get; set; } = summary;
}
