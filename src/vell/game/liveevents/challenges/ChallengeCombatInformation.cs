/*
 * Carries a battle's summary together with its encounter, because ChallengeBattleRequirements
 * checks score and bouts in one, mode and teams in the other.
 */
using Vell.Game.Battle;
using Vell.Game.WorldMap;

namespace Vell.Game.LiveEvents;

/// <summary>The result of a finished battle.</summary>
public sealed class ChallengeCombatInformation(TorkCombatMatchSummary matchSummary, IEncounterInstance encounterInstance) : ChallengeInformation
{
    public TorkCombatMatchSummary matchSummary { get; } = matchSummary;
    public IEncounterInstance encounterInstance { get; } = encounterInstance;
}
