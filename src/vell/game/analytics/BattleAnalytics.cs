/*
 * Follows one battle from its set-up to its result and turns it into two events. Initialized
 * subscribes to the battle's systems and writes the encounter and the left team into the analytics
 * context, which both events include. The beginning of combat sends the first event and starts the
 * clock and the count of matches. Handlers then add to counters held here, and the end of combat
 * stops them. The second event is sent when the encounter's completion promise settles, and reads
 * the counters as they stand then.
 */
using Kestra.Vantrel.AnalyticsService;
using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Kestra.Vantrel.Util;
using Vell.Game.Battle;
using Vell.Game.Board;
using Vell.Game.WorldMap;
using static Vell.Game.Analytics.VellAnalyticsContexts;
using static Vell.Game.Analytics.VellAnalyticsEvents;

namespace Vell.Game.Analytics;

/// <summary>Reports the beginning and the end of a battle: where it takes place, the player's aliens, and at the end what the player did in it.</summary>
public sealed class BattleAnalytics : VantrelInitializableBehaviour
{
    /// <summary>
    /// Abilities with the indices 0 to 2 are recorded. This sizes the array of each alien and also
    /// bounds the parameters in the end event, so both change together.
    /// </summary>
    const int maxAbilitiesToRecord = 3;

    [Inject] readonly AnalyticsEventFactory analyticsEventFactory = null!;
    [Inject] readonly VellCombatSystem combatSystem = null!;
    [Inject] readonly IAnalyticsEventContext analyticsContext = null!;
    [Inject] readonly TimeDilationManager timeDilationManager = null!;
    [Inject] readonly IEncounterInstance encounterInstance = null!;
    [Inject] readonly VellCharacterBattleManager characterBattleManager = null!;
    [Inject] readonly VellAbilityManager vellAbilityManager = null!;
    [Inject] readonly GameConstantsScriptable constants = null!;
    [Inject] readonly IGridInfo gridInfos = null!;

    /// <summary>
    /// One entry for each possible slot, by zero-based alien index. The parameter names count slots
    /// from 1 instead.
    /// </summary>
    readonly List<AlienInfo> _alienInfos = [];

    /// <summary>The duration of the battle so far, without pauses.</summary>
    float matchDuration;
    /// <summary>
    /// The index starts at 0, so the entrance of the alien at index 0 isn't taken for a switch.
    /// </summary>
    int numTileMatched, leftAlienIndex;

    /// <summary>Whether the duration is being measured.</summary>
    bool timeMatch;

    sealed class AlienInfo
    {
        public readonly int[] AbilityUses = new int[maxAbilitiesToRecord];

        /// <summary>How often the player switched to this alien.</summary>
        public int SwitchTos;
    }

    protected override void Initialized()
    {
        // The entries must exist before the handlers are attached, because CountSwitch and
        // CountAbility index into the list without checking its length.
        for (int i = 0; i < constants.MaxAlienSlot; i++) _alienInfos.Add(new());
        combatSystem.OnCombatBegin += BeginCombat;
        combatSystem.OnCombatEnd += EndCombat;
        characterBattleManager.OnCharacterSwitch += CountSwitch;
        vellAbilityManager.OnAbilityUse += CountAbility;
        // A failed promise is reported as a withdrawal, so the end event is sent whichever way the
        // promise settles.
        encounterInstance.CompletionPromise.Done(result => ReportEnd(result.Outcome)).Fail(_ => ReportEnd(EncounterOutcome.withdrew));
        DescribeEncounter();
    }

    protected override void Frame()
    {
        // Uses unscaled time, so a second of slow motion counts as a full second. A target time
        // scale of 0 is treated as a pause and adds nothing.
        if (timeMatch && timeDilationManager.CurrentTargetTimeScale > 0) matchDuration += World.Time.UnscaledDelta;
    }

    /// <summary>
    /// Needed for a battle that is torn down before combat ends; otherwise the longer-lived event
    /// sources could still call into this destroyed component.
    /// </summary>
    protected override void Destroyed() => StopCounting();

    void DescribeEncounter()
    {
        var source = encounterInstance.EncounterSource;
        analyticsContext.SetParam(BattleParams.GameMode, source.GameMode.ToString());
        // Sources that are neither of these two types are described by their game mode alone.
        if (source is WorldMapEncounterSource map)
        {
            analyticsContext.SetParam(BattleParams.StoryMode.MapID, map.MapId);
            analyticsContext.SetParam(BattleParams.StoryMode.ZoneID, map.ZoneId);
            analyticsContext.SetParam(BattleParams.StoryMode.NodeID, map.NodeId);
        }
        if (source is EncounterSourceQuickPlay quickPlay)
        {
            analyticsContext.SetParam(BattleParams.QuickPlay.QuickplaySlot, quickPlay.QuickplayEncounterSlot);
            analyticsContext.SetParam(BattleParams.QuickPlay.QuickplayOpponent, quickPlay.QuickplayOpponentBaseID);
        }
        for (int i = 0; i < encounterInstance.LeftTeam.Aliens.Count; i++) DescribeAlien(i + 1, encounterInstance.LeftTeam.Aliens[i]);
    }

    void DescribeAlien(int slot, AlienInstanceRecipe alien)
    {
        var alienBase = alien.Representation.AlienBase;
        analyticsContext.SetParam(BattleParams.EquippedAlienBaseID(slot), alienBase.BaseID);
        // A missing archetype or type is written as an empty string, so that the parameter is set
        // for each alien in the team.
        analyticsContext.SetParam(BattleParams.EquippedAlienArchetype(slot), alien.Progress.ArchetypeId.Current ?? "");
        analyticsContext.SetParam(BattleParams.EquippedAlienTypeID(slot), alienBase.AlienType?.AlienTypeId ?? "");
        analyticsContext.SetParam(BattleParams.EquippedAlienLevel(slot), alien.Progress.Level.Current);
        analyticsContext.SetParam(BattleParams.EquippedAlienTier(slot), alien.Progress.StarTier.Current);
    }

    void BeginCombat()
    {
        timeMatch = true;
        // Attached only now, so matches made on the board before combat begins aren't counted.
        gridInfos.GridEvents.OnMatchHandler += CountMatch;
        var analyticsEvent = analyticsEventFactory.Create(VellAnalyticsEvents.Battle.EventType, WithContextParameters);
        analyticsEvent.SetParam(EventSubType, VellAnalyticsEvents.Battle.EventTypeValue.StartEncounter);
        analyticsEvent.Report();
    }

    void EndCombat(CombatSystemSummary summary)
    {
        timeMatch = false;
        StopCounting();
    }

    /// <summary>
    /// May run twice, at the end of combat and at destruction. Removing a handler that is no longer
    /// attached has no effect in C#.
    /// </summary>
    void StopCounting()
    {
        gridInfos.GridEvents.OnMatchHandler -= CountMatch;
        characterBattleManager.OnCharacterSwitch -= CountSwitch;
        vellAbilityManager.OnAbilityUse -= CountAbility;
    }

    /// <summary>
    /// A cell that belongs to two matches at once counts once: if 6 cells are passed and one of
    /// them appears twice, 5 are added.
    /// </summary>
    void CountMatch(IReadOnlyList<Cell> matchingCells, IReadOnlyDictionary<TileID, IReadOnlyList<Tile>> tileIDMatches) =>
        numTileMatched += matchingCells.Distinct().Count();

    /// <summary>The event also comes for the first alien's entrance, several times and once with the wrong index, so only real changes count.</summary>
    void CountSwitch(Side side, int switchToIndex)
    {
        if (side != Side.Left) return;
        // Asks the manager for the index instead of trusting the argument. If the manager's index
        // reads 0, 0, 1, 1, 0 over five active calls, alien 1 gets one switch and alien 0 gets
        // one.
        int currentIndex = characterBattleManager.LeftIndex;
        if (characterBattleManager.LeftActive && currentIndex != leftAlienIndex) _alienInfos[currentIndex].SwitchTos++;
        // Updated even while the left side is inactive, so a change made then isn't counted by a
        // later call.
        leftAlienIndex = currentIndex;
    }

    void CountAbility(Side side, int alienIndex, int abilityIndex)
    {
        // The fourth ability, with index 3, and those after it are dropped here, as the array has
        // no room for them.
        if (side == Side.Left && abilityIndex < maxAbilitiesToRecord) _alienInfos[alienIndex].AbilityUses[abilityIndex]++;
    }

    void ReportEnd(EncounterOutcome outcome)
    {
        var analyticsEvent = analyticsEventFactory.Create(VellAnalyticsEvents.Battle.EventType, WithContextParameters);
        analyticsEvent.SetParam(EventSubType, VellAnalyticsEvents.Battle.EventTypeValue.EndEncounter);
        analyticsEvent.SetParam(BattleEncounter.Duration, matchDuration);
        analyticsEvent.SetParam(BattleEncounter.Outcome, VellAnalyticsEvents.Battle.OutcomeValue(outcome));
        analyticsEvent.SetParam(BattleEncounter.TilesMatched, numTileMatched);
        // Runs over all slots, not just the filled ones, so an empty slot is reported with zeros.
        for (int i = 0; i < _alienInfos.Count; i++)
        {
            analyticsEvent.SetParam(BattleEncounter.EquippedAlienSwap(i + 1), _alienInfos[i].SwitchTos);
            for (int ability = 0; ability < maxAbilitiesToRecord; ability++)
                analyticsEvent.SetParam(BattleEncounter.EquippedAlienPowerUsage(i + 1, ability + 1), _alienInfos[i].AbilityUses[ability]);
        }
        analyticsEvent.Report();
    }
}
