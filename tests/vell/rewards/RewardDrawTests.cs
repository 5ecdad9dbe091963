using Vell.Tests.Profile;

namespace Vell.Tests.Rewards;

public sealed class RewardDrawTests : IDisposable
{
    readonly TestProfile profile = new();

    RewardManager Rewards => profile.Container.Resolve<RewardManager>();
    RandomSource Random => World.Current.Random;

    public void Dispose() => profile.Dispose();

    [Fact]
    public void Rewards_come_as_often_as_the_screen_promises()
    {
        const int draws = 100_000;
        var resources = World.Current.Resources;
        ILotteryRewards[] lotteries =
        [
            resources.Load<LotteryRewardsScriptable>("ScriptableObjects/Rewards/Lottery/InsideCrystalStar"),
            resources.Load<LotteryRewardsScriptable>("ScriptableObjects/Rewards/Lottery/DropZone01"),
            new LotteryRewards
            {
                LotteryCharacterRewards = [new() { percentChance = .5f, characterRewardTags = [CharacterRewardTag.BaseContent] }],
                LotteryAlienRewards = [new() { percentChance = .3f, alienRewardTags = [AlienRewardTag.BaseContent, AlienRewardTag.InternalTierS] }],
                LotteryLootRewards = [new() { percentChance = .2f, lootRewardTags = [LootRewardTags.InternalRareness3Rare] }],
                LotterySetRewards = [new() { percentChance = .6f, setRewardTags = [SetRewardTag.BaseContent] }],
            },
        ];
        foreach (var lottery in lotteries)
        {
            var promised = Rewards.GetPossibleLotteryChancesAndRewards(lottery).ToLookup(each => each.asset, each => int.Parse(each.descriptor[..^1]) / 100f);
            var drawn = Enumerable.Range(0, draws).Select(_ => GetPicture(Rewards.LotteryDrawFromPossibleRewards(lottery)))
                .OfType<WeakAssetReference>().CountBy(picture => picture).ToDictionary();
            Assert.Subset(promised.Select(each => each.Key).ToHashSet(), drawn.Keys.ToHashSet<IWeakAssetReference?>());
            foreach (var promise in promised)
            {
                float rounding = .005f * promise.Count(), chance = 4 * MathF.Sqrt(.25f / draws);
                Assert.Equal(promise.Sum(), drawn.GetValueOrDefault((WeakAssetReference)promise.Key!) / (float)draws, rounding + chance);
            }
        }
    }

    [Fact]
    public void Crystals_hold_as_many_stars_as_they_promise()
    {
        const int draws = 20_000;
        foreach (var crystal in profile.Container.Resolve<VellScriptableDatabase>().AllLootBaseList.Values)
        {
            var drawn = Enumerable.Range(0, draws).Select(_ => Rewards.LotteryDrawFromPossibleRewards(crystal.LotteryRewards))
                .CountBy(reward => reward.pendingAlienRewards.FirstOrDefault()?.StarTier ?? reward.pendingCharacterRewards[0].starTier).ToDictionary();
            foreach (var promise in crystal.GetTopLootChances())
                Assert.Equal(promise.Chance, drawn.GetValueOrDefault(promise.StarTier) / (float)draws, .015f);
        }
    }

    /// <summary>Draws are fractions of the sum of all chances, or of 1 when that is more.</summary>
    [Theory]
    [InlineData(new[] { .2f, .3f }, .1f, 0)]
    [InlineData(new[] { .2f, .3f }, .2f, 0)]
    [InlineData(new[] { .2f, .3f }, .45f, 1)]
    [InlineData(new[] { .2f, .3f }, .7f, -1)]
    [InlineData(new[] { .5f, 1f }, .33f, 0)]
    [InlineData(new[] { .5f, 1f }, .34f, 1)]
    [InlineData(new[] { .5f, 1f }, 1f, 1)]
    [InlineData(new float[0], 0f, -1)]
    public void Chances_that_add_up_to_less_than_one_may_give_nothing(float[] chances, float draw, int winner)
    {
        Random.SetNextDraws(draw);
        Assert.Equal(winner, Rewards.GetWinningRewardIndex([.. chances.Select(chance => new LotteryLootReward { percentChance = chance })]));
    }

    [Fact]
    public void Testers_read_in_the_log_what_was_given_and_how_the_dice_fell()
    {
        var rewards = Rewards;
        List<string> lines = [];
        World.Current.Log.OnEntry += entry => lines.Add(entry.Text);
        Random.SetNextDraws(0);
        var drawn = rewards.GetRewards(
            World.Current.Resources.Load<FixedRewardsScriptable>("ScriptableObjects/Rewards/Fixed/MapTrainingModeZone0101"),
            new LotteryRewards { LotteryLootRewards = [new() { percentChance = 1, lootRewardTags = [LootRewardTags.BaseContent] }], MinRoll = 1, MaxRoll = 1 });
        Assert.Equal(
        [
            "<color=lime>RewardManager: Pending Fixed loot Reward Added: crystal_first</color>",
            "<color=yellow>RewardManager: rollresult: 0</color>",
            "<color=white>RewardManager: rollResult: 0 reward percentchance: 1 runningPercentChance: 1</color>",
            $"<color=cyan>RewardManager: Pending Lottery Loot Reward Added: {drawn.pendingLootRewards[1].lootBase.BaseID}</color>",
        ], lines.Where(static line => line.StartsWith('<')));
    }

    [Fact]
    public void Tags_narrow_the_choice_and_begin_anew_where_nothing_is_left()
    {
        Assert.Equal(["voltusk"], Rewards.GetVettedAliensFromTags([AlienRewardTag.InternalTierS, AlienRewardTag.TorkTypeStamina]));
        Assert.Empty(Rewards.GetVettedAliensFromTags([AlienRewardTag.InternalTierS, AlienRewardTag.ReskinsGold]));
        Assert.Equal(
            Rewards.GetVettedAliensFromTags([AlienRewardTag.SpecialEvent01]),
            Rewards.GetVettedAliensFromTags([AlienRewardTag.InternalTierS, AlienRewardTag.ReskinsGold, AlienRewardTag.SpecialEvent01]));
    }

    [Fact]
    public void What_there_is_no_room_for_is_not_drawn()
    {
        var lottery = new LotteryRewards
        {
            LotteryCharacterRewards = [new() { percentChance = 1, characterRewardTags = [CharacterRewardTag.BaseContent] }],
            LotterySetRewards = [new() { percentChance = 1, setRewardTags = [SetRewardTag.BaseContent] }],
            LotteryLootRewards = [new() { percentChance = .01f, lootRewardTags = [LootRewardTags.BaseContent] }],
            MinRoll = 50,
            MaxRoll = 50,
        };
        Assert.Equal(50, Rewards.GetRewards(null, lottery).pendingCharacterRewards.Count);

        var heroes = profile.Container.Resolve<InventoryCharacterCreator>();
        for (int i = 0; i < profile.Container.Resolve<GameConstantsScriptable>().CollectionCountLimit; i++)
        {
            Assert.True(heroes.TryCreateCharacterInstance(out var hero, "nima", $"h{i}", 1, 1, 0, null, null));
            profile.Inventory.AddCharacter(hero, isNew: false);
        }
        var rewards = Rewards.GetRewards(null, lottery);
        Assert.Empty(rewards.pendingCharacterRewards);
        Assert.InRange(rewards.pendingLootRewards.Count, 0, 10);
    }

    WeakAssetReference? GetPicture(PendingRewards drawn)
    {
        var database = profile.Container.Resolve<VellScriptableDatabase>();
        return drawn switch
        {
            { pendingCharacterRewards: [var hero], pendingAlienRewards: [var alien] } => database.AllSetBaseList.Values
                .First(set => set.CharacterID == hero.characterBase.BaseID && set.TorkID == alien.AlienBase.BaseID).SimpleWeakAsset,
            { pendingCharacterRewards: [var hero] } => database.AllCharacterBaseList[hero.characterBase.BaseID].SimpleWeakAsset,
            { pendingAlienRewards: [var alien] } => database.AllAlienBaseList[alien.AlienBase.BaseID].SimpleWeakAsset,
            { pendingLootRewards: [var loot] } => loot.lootBase.SimpleWeakAsset,
            _ => null,
        };
    }
}
