/*
 * Checks how many times each kind of challenge requirement counts one piece of reported
 * information: a change of the profile, a named event or a finished match. Each test builds a
 * requirement and an information object and compares the number that TimesRequirementFulfilled
 * returns. The battle requirement is loaded from a JSON asset, so its cases also cover the reading
 * of the fields and the defaults of those that the asset leaves out. All battle cases share one
 * match, and only the requirement differs between them.
 */
using Vell.Game.Battle;
using Vell.Game.LiveEvents;
using Vell.Game.Profile;
using Vell.Game.WorldMap;

namespace Vell.Tests.LiveEvents;

public class ChallengeRequirementsTests
{
    [Theory]
    [InlineData(EconomyInformationEvent.LootOpened, false, 2)]
    [InlineData(EconomyInformationEvent.AddLootBox, false, 1)]
    [InlineData(EconomyInformationEvent.LootOpened, true, 0)]    // counts only in a change for a won battle
    public void A_profile_requirement_counts_every_matching_event_in_changes_for_the_required_reason(
        EconomyInformationEvent countedEvent, bool requiresWin, int expectedCount)
    {
        // The list of reasons matters only if RequireReason is set. The change below has the
        // reason OpenLootBox, which isn't in the list, so the third case gives 0 although the
        // events match. Without the flag, the two LootOpened entries give 2 and the single
        // AddLootBox gives 1.
        var requirement = new ChallengeProfileRequirements { EconomyEvent = countedEvent, RequireReason = requiresWin, Reason = [ProfileModificationReason.BattleWin] };
        var info = new ChallengeEconomyInformation
        {
            ModificationReason = ProfileModificationReason.OpenLootBox,
            EconomyInformationEvents = { EconomyInformationEvent.LootOpened, EconomyInformationEvent.AddLootBox, EconomyInformationEvent.LootOpened },
        };
        Assert.Equal(expectedCount, requirement.TimesRequirementFulfilled(info));
    }

    [Fact]
    public void An_event_requirement_counts_only_events_of_its_own_name()
    {
        var requirement = new ChallengeEventRequirement { eventName = ChallengeEventName.Login };
        Assert.Equal(3, requirement.TimesRequirementFulfilled(new ChallengeEventInformation(ChallengeEventName.Login, 3)));
        Assert.Equal(0, requirement.TimesRequirementFulfilled(new ChallengeEventInformation(ChallengeEventName.BoostUsage, 3)));
        // Information of another kind counts as 0 and must not throw.
        Assert.Equal(0, requirement.TimesRequirementFulfilled(new ChallengeEconomyInformation()));
    }

    /// <summary>
    /// The player wins the match with 2 points. It has two bouts, of which the player won one, with an alien of level 7 and two stars.
    /// By default, a requirement counts the bouts that the player won. An empty list allows everything.
    /// </summary>
    [Theory]
    [InlineData("'RequirePlayerWin': true", 1)]
    [InlineData("'RequirePlayerWinBout': false", 2)]
    [InlineData("'RequirePlayerWinBout': false, 'CountsOncePerMatch': true", 1)]
    [InlineData("'RequireBout': false, 'RequireSpecificBoutResult': true", 1)]    // counts the match as a whole, whatever its bouts
    [InlineData("'RequireSpecificBoutResult': true, 'BoutFinishResult': 'BurstFinish'", 0)]    // the player lost this bout
    [InlineData("'PointsRequired': 3", 0)]
    [InlineData("'RequireSpecificGamemode': true, 'GameMode': 'QuickPlay'", 0)]
    [InlineData("'RequireSpecificMapNode': true", 1)]
    [InlineData("'RequireSpecificMapNode': true, 'ValidMapUrls': [{ 'GalaxyId': 'g', 'ZoneId': 'z', 'NodeId': 'other' }]", 0)]
    [InlineData("'RequireSpecificPlayerCharacter': true, 'PlayerCharacterBaseId': 'vell'", 0)]    // the team had no hero
    [InlineData("'RequireSpecificPlayerTork': true", 1)]
    [InlineData("'RequireSpecificPlayerTork': true, 'ValidPlayerTorks': [{ 'RequireSpecificLevel': true, 'MinimumTorkLevel': 7, 'MaximumTorkLevel': 7 }]", 1)]
    [InlineData("'RequireSpecificPlayerTork': true, 'ValidPlayerTorks': [{ 'RequireSpecificTier': true, 'MinimumTierLevel': 3 }, { 'UseSpecificTork': true, 'TorkId': 'x' }]", 0)]
    public void A_battle_requirement_counts_the_bouts_that_fulfil_it_or_the_match_as_a_whole(string requirement, int expectedCount)
    {
        // The cases use single quotes to stay readable and get the double quotes of JSON here. No
        // value in them may therefore contain an apostrophe.
        string asset = $"{{ 'type': 'ChallengeBattleRequirements', {requirement} }}".Replace('\'', '"');
        var battleRequirement = new Resources(new TestContent(("Need.json", asset))).Load<ChallengeBattleRequirements>("Need");
        var fighter = new Fighter();
        var match = new TorkCombatMatchSummary { PlayerWon = true, LeftPoints = 2 };
        // The won bout ends with a ring-out and the lost one with a burst. A requirement for a
        // burst finish thus gives 0 as long as only won bouts count. Without RequirePlayerWinBout
        // both bouts count, which gives 2, or 1 if the match may count only once.
        match.AllBouts.Add(new() { LeftTork = fighter, RightTork = fighter, LeftWon = true, FinishType = BoutResult.RingOutFinish });
        match.AllBouts.Add(new() { LeftTork = fighter, RightTork = fighter, LeftWon = false, FinishType = BoutResult.BurstFinish });
        var encounter = new MutableEncounterInstance
        {
            EncounterSource = new WorldMapEncounterSource(GameMode.WorldMapStory, "g", "z", "n", sceneToAdvanceTo: null, sceneToAbortTo: null),
            LeftTeam = new(0, [], []),
            RightTeam = new(0, [], []),
        };
        Assert.Equal(expectedCount, battleRequirement.TimesRequirementFulfilled(new ChallengeCombatInformation(match, encounter)));
    }

    sealed class Fighter : ITorkDataInfo
    {
        public IAlienRepresentation Representation { get; } = new AlienRepresentation("", "", "", new AlienBaseScriptable());
        /// <summary>
        /// Level 7 passes a range from 7 to 7, so both limits are inclusive. Two stars are too few
        /// for a MinimumTierLevel of 3.
        /// </summary>
        public IAlienProgress Progress { get; } = new AlienProgress(starTier: 2, level: 7, xp: 0, "");
    }
}
