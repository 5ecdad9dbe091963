using Vell.Game.Profile;
using Vell.Game.WorldMap;
using Vell.Tests.Profile;

namespace Vell.Tests.Rewards;

public sealed class RewardRequestTests : IDisposable
{
    readonly TestProfile profile = new("""
        { "aliens": [{ "baseID": "bolgrum", "archetypeID": "1", "instanceID": "mine", "tier": 2, "level": 4 }] }
        """);
    readonly MutableEncounterInstance battle = new()
    {
        // Nobody fights, so the scenes after the battle and the teams don't matter.
        EncounterSource = new EncounterSourceAdHoc(sceneToAdvanceTo: null, sceneToAbortTo: null),
        LeftTeam = new(difficulty: 0, characters: [], aliens: []),
        RightTeam = new(difficulty: 0, characters: [], aliens: []),
        FixedRewards = new FixedRewards
        {
            CurrencyRewards = [new(CurrencyType.BasicCurrency, 15), new(CurrencyType.PremiumCurrency, 2)],
            // A set is a hero with an alien: here Toby and Tikkor.
            FixedSetRewards = [new() { setID = "set_clock", starTier = 2, level = 3 }],
        },
        LotteryRewards = new LotteryRewards { LotteryLootRewards = [new() { percentChance = 1, lootRewardTags = [LootRewardTags.TutorialLoot] }] },
        RewardInformation = new() { nodeToComplete = new("MapTrainingMode", "Z", "N"), userTagRewards = [VellUserTag.secured] },
    };

    /// <summary>The aliens of both sides. Those that won are the player's; "lent" doesn't belong to the player for good.</summary>
    readonly EncounterRewardInfo aliensInBattle = new()
    {
        Aliens =
        [
            new() { InstanceId = "mine", DidWinBattle = true, Level = 4 }, new() { InstanceId = "lent", DidWinBattle = true, Level = 40 },
            new() { InstanceId = "foe", DidWinBattle = false, Level = 7 }, new() { DidWinBattle = false, Level = 2 },
        ],
    };

    public void Dispose() => profile.Dispose();

    [Fact]
    public void A_won_battle_sends_its_rewards_and_a_video_repeats_the_currencies_and_experience()
    {
        profile.Facade.ApplyBattleWin(battle, aliensInBattle);
        profile.Facade.ApplyBattleEndAdWatch(new(EncounterOutcome.win, battle), aliensInBattle, adPlacementID: "battle_end", adServerID: "");

        // The opponent with the highest level counts.
        int experience = profile.Container.Resolve<GameConstantsScriptable>().EconomyScriptable.GetEXPGain(receiversLevel: 4, opponentLevel: 7);
        string coins = $"'addedCurrency':[{Coins("Basic", 15)},{Coins("Premium", 2)}]", addedXP = $"'alienXPs':[{{'instanceID':'mine','deltaXP':{experience}}}]";
        Assert.Equal(
        [
            "BattleWin {'addedCharacters':[{'baseID':'toby','instanceID':'NEW','tier':2,'level':3}],"
            + "'addedAliens':[{'baseID':'tikkor','archetypeID':'1','instanceID':'NEW','tier':2,'level':3}],"
            + "'addedLootBoxes':[{'baseID':'crystal_first','instanceID':'NEW','readyToOpen':false}],"
            + coins + ",'mapEncounterResults':[{'mapID':'MapTrainingMode','zoneID':'Z','nodeID':'N','outcome':'WIN','expiry':'NOEXPIRY'}],"
            + "'setUserTags':['secured']," + addedXP + "}",
            "BattleAdWatch {" + addedXP + "," + coins + "}",
        ], profile.TakeSentChanges());
    }

    [Fact]
    public void Multiplied_currency_rewards_are_rounded_up()
    {
        using var multiplier = profile.Container.Resolve<ResourceMultiplier>().RequestCurrencyMultiplierLens(CurrencyType.BasicCurrency);
        multiplier.SetData(1.5f);
        profile.Facade.ApplyReward(ProfileModificationReason.Shop, new() { fixedReward = new FixedRewards { CurrencyRewards = [new(CurrencyType.BasicCurrency, 15)] } });
        Assert.Equal([$"Shop {{'addedCurrency':[{Coins("Basic", 23)}]}}"], profile.TakeSentChanges());
    }

    static string Coins(string type, int amount) => $"{{'currencyType':'{type}Currency','deltaAmount':{amount}}}";
}
