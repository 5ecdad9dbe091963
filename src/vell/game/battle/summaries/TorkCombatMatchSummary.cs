using Vell.Game.WorldMap;

namespace Vell.Game.Battle;

/// <summary>How a whole match went.</summary>
public sealed class TorkCombatMatchSummary
{
    public List<TorkCombatBoutSummary> AllBouts = [];
    public List<ITorkDataInfo> LeftTorks = [], RightTorks = [];
    public bool PlayerWon;
    public int LeftPoints, RightPoints;
    public ICharacterDataInfo? LeftCharacter, RightCharacter;
}

public readonly record struct TorkCombatSystemSummary(EncounterOutcome encounterOutcome, TorkCombatMatchSummary matchSummary);
