using Vell.Game.WorldMap;

namespace Vell.Game.Battle;

/// <summary>How a whole match in the arena went. Its aliens are called torks.</summary>
public sealed class TorkCombatMatchSummary
{
    public List<TorkCombatBoutSummary> AllBouts = [];
    public List<ITorkDataInfo> LeftTorks = [], RightTorks = [];
    public bool PlayerWon;
    public int LeftPoints, RightPoints;
    public ICharacterDataInfo? LeftCharacter, RightCharacter;
}

/// <summary>The outcome of a match in the arena for the player, with its details.</summary>
public readonly record struct TorkCombatSystemSummary(EncounterOutcome encounterOutcome, TorkCombatMatchSummary matchSummary);
