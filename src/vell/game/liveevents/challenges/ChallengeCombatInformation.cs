using Vell.Game.WorldMap;
using Vell.Legacy.Arena;

namespace Vell.Game.LiveEvents;

/// <summary>A battle that is over.</summary>
public sealed class ChallengeCombatInformation(TorkCombatMatchSummary matchSummary, IEncounterInstance encounterInstance) : ChallengeInformation
{
    public TorkCombatMatchSummary matchSummary { get; } = matchSummary;
    public IEncounterInstance encounterInstance { get; } = encounterInstance;
}
