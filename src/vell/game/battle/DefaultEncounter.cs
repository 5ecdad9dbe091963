/*
 * Passes the authored rewards to the factory, with no environment or scripting, and keeps no
 * encounter, so each call asks the factory again.
 */
using Vell.Game.WorldMap;

namespace Vell.Game.Battle;

/// <summary>Creates the encounter that is fought when no other is pending.</summary>
public sealed class DefaultEncounter : Component
{
    [Inject] readonly EncounterFactoryDefault encounterFactory = null!;

    /// <summary>
    /// Rewards that aren't set are passed on as null.
    /// </summary>
    [Authored] public FixedRewardsScriptable? fixedRewards;
    [Authored] public LotteryRewardsScriptable? lotteryRewards;

    public IEncounterInstance GetEncounter()
    {
        Snitch.Log("CombatEncounterOverride: Encounter Overridden by: " + Name);
        return encounterFactory.Create(environment: null, encounterScripting: null, fixedRewards, lotteryRewards);
    }
}
