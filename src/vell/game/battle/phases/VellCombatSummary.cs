using Vell.Game.WorldMap;

namespace Vell.Game.Battle;

/// <summary>Which side has won a battle. <see cref="CombatSystemSummary"/> contains it.</summary>
public struct VellCombatSummary
{
    public bool PlayerWon { get; private set; }

    public void FinishCombat(bool playerWon) => PlayerWon = playerWon;
}

/// <summary>How a battle ended.</summary>
public sealed class CombatSystemSummary(EncounterOutcome encounterOutcome, VellCombatSummary matchSummary)
{
    public EncounterOutcome encounterOutcome { get; } = encounterOutcome;
    public VellCombatSummary matchSummary { get; } = matchSummary;
}
