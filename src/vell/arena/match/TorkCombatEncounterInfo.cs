namespace Vell.Arena;

public enum TorkCombatEncounterPhase
{
    Encounter,
    Result,
}

public enum TorkCombatBoutPhase
{
    /// <summary>The heroes choose the boosts with which the bout begins.</summary>
    Launch,

    /// <summary>The aliens enter the ring, and the boosts have their effects.</summary>
    LaunchCountdown,
    Round,

    /// <summary>The bout is over, and its result is shown.</summary>
    Score,
}

public enum TorkCombatRoundPhase
{
    Start,

    /// <summary>Both teams prepare their attacks by matching tiles.</summary>
    Match,

    /// <summary>The teams attack.</summary>
    Resolve,
    End,
}

/// <summary>The current phase of a match, of its bout and of its round.</summary>
public record struct TorkCombatEncounterInfo(TorkCombatEncounterPhase Phase, TorkCombatBoutInfo BoutInfo);

public record struct TorkCombatBoutInfo(int BoutNumber, TorkCombatBoutPhase BoutPhase, TorkCombatRoundInfo RoundInfo);

public record struct TorkCombatRoundInfo(int RoundNumber, TorkCombatRoundPhase Phase);

/// <summary>Ignores values that mean nothing in the current phase: bouts once there is a result, and rounds while none is played.</summary>
public sealed class TorkCombatEncounterInfoComparer : IEqualityComparer<TorkCombatEncounterInfo>
{
    public bool Equals(TorkCombatEncounterInfo x, TorkCombatEncounterInfo y) =>
        x.Phase == y.Phase && (x.Phase == TorkCombatEncounterPhase.Result || Equals(x.BoutInfo, y.BoutInfo));

    public int GetHashCode(TorkCombatEncounterInfo info) => (int)info.Phase;

    static bool Equals(TorkCombatBoutInfo x, TorkCombatBoutInfo y) =>
        x.BoutNumber == y.BoutNumber && x.BoutPhase == y.BoutPhase
        && (x.BoutPhase != TorkCombatBoutPhase.Round || x.RoundInfo == y.RoundInfo);
}
