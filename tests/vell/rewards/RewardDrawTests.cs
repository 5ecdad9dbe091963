/*
 * Checks the random side of rewards: that drawn frequencies match the displayed chances, how a
 * single draw picks a winner, what is logged, how tags filter aliens, and what happens once the
 * hero collection is full. The statistical tests draw thousands of times and compare relative
 * frequencies within a tolerance, while tests of exact results queue their draws with SetNextDraws
 * first. The reward manager comes from the container of the test profile and the random source
 * from the current world, so both are looked up at each use, after the profile has been created.
 */
using Vell.Tests.Profile;

namespace Vell.Tests.Rewards;

public sealed class RewardDrawTests : IDisposable
{
    readonly TestProfile profile = new();

    RewardManager Rewards => profile.Container.Resolve<RewardManager>();
    RandomSource Random => World.Current.Random;

    public void Dispose() => profile.Dispose();

    [Fact]
    public void Lottery_rewards_are_drawn_as_often_as_their_displayed_chances_say()
    {
        const int drawCount = 100_000;
        var resources = World.Current.Resources;
        // The chances of the handmade lottery add up to 1.6, more than 1, so they only count
        // relative to each other: its hero entry should win .5 / 1.6, about 31%, of the draws.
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
            // The descriptor is the displayed chance, such as "12%". Rewards are compared by their pictures, which several of them may share.
            var chancesByPicture = Rewards.GetPossibleLotteryChancesAndRewards(lottery).ToLookup(each => each.asset, each => int.Parse(each.descriptor[..^1]) / 100f);
            // Draws that give nothing have a null picture, which OfType drops. They still count in
            // drawCount, so the frequencies below are shares of all draws, not just of the winning
            // ones.
            var countsByPicture = Enumerable.Range(0, drawCount).Select(_ => GetPicture(Rewards.LotteryDrawFromPossibleRewards(lottery)))
                .OfType<WeakAssetReference>().CountBy(picture => picture).ToDictionary();
            // The first argument is the superset: a drawn picture that isn't displayed fails here.
            // The loop below wouldn't notice it, because it only visits displayed pictures.
            Assert.Subset(chancesByPicture.Select(each => each.Key).ToHashSet(), countsByPicture.Keys.ToHashSet<IWeakAssetReference?>());
            foreach (var expected in chancesByPicture)
            {
                // Displayed chances are rounded to whole percents. The random deviation is at most 4 standard deviations.
                float rounding = .005f * expected.Count(), deviation = 4 * MathF.Sqrt(.25f / drawCount);
                // The .25 is the largest possible p * (1 - p), reached at p = .5, so the deviation
                // holds for any chance. With 100,000 draws it is 4 * .00158, about .0063, which
                // gives a tolerance of about .011 for a picture with a single reward. A picture
                // that was never drawn counts as 0.
                Assert.Equal(expected.Sum(), countsByPicture.GetValueOrDefault((WeakAssetReference)expected.Key!) / (float)drawCount, rounding + deviation);
            }
        }
    }

    [Fact]
    public void Crystals_contain_each_star_tier_as_often_as_their_displayed_chances_say()
    {
        // At this count, 4 standard deviations are at most 4 * sqrt(.25 / 20,000), about .014,
        // just within the tolerance of .015 below. Fewer draws would need a wider tolerance.
        const int drawCount = 20_000;
        foreach (var crystal in profile.Container.Resolve<VellScriptableDatabase>().AllLootBaseList.Values)
        {
            // A set holds both an alien and a hero and is counted once, by the tier of its alien.
            // A draw with neither throws at the index, so the test also demands that a crystal is
            // never empty.
            var countsByTier = Enumerable.Range(0, drawCount).Select(_ => Rewards.LotteryDrawFromPossibleRewards(crystal.LotteryRewards))
                .CountBy(reward => reward.pendingAlienRewards.FirstOrDefault()?.StarTier ?? reward.pendingCharacterRewards[0].starTier).ToDictionary();
            foreach (var expected in crystal.GetTopLootChances())
                Assert.Equal(expected.Chance, countsByTier.GetValueOrDefault(expected.StarTier) / (float)drawCount, tolerance: .015f);
        }
    }

    /// <summary>Draws are fractions of the sum of all chances, or of 1 when that is more. The winner is the index of a chance, or -1 for none.</summary>
    [Theory]
    [InlineData(new[] { .2f, .3f }, .1f, 0)]
    [InlineData(new[] { .2f, .3f }, .2f, 0)]
    [InlineData(new[] { .2f, .3f }, .45f, 1)]
    [InlineData(new[] { .2f, .3f }, .7f, -1)]
    [InlineData(new[] { .5f, 1f }, .33f, 0)]
    [InlineData(new[] { .5f, 1f }, .34f, 1)]
    [InlineData(new[] { .5f, 1f }, 1f, 1)]
    [InlineData(new float[0], 0f, -1)]
    public void A_lottery_whose_chances_add_up_to_less_than_one_may_give_nothing(float[] chances, float draw, int winner)
    {
        // With chances of .5 and 1 the sum is 1.5, so a draw of .33 becomes .495 and falls to the
        // first reward, while .34 becomes .51 and falls to the second. With .2 and .3 the draw
        // isn't scaled: .2 still wins the first reward, as the upper bound is inclusive, and .7
        // lies beyond the sum of .5.
        Random.SetNextDraws(draw);
        Assert.Equal(winner, Rewards.GetWinningRewardIndex([.. chances.Select(chance => new LotteryLootReward { percentChance = chance })]));
    }

    [Fact]
    public void The_log_lists_the_rewards_and_the_random_draws_behind_them()
    {
        var rewards = Rewards;
        List<string> lines = [];
        World.Current.Log.OnEntry += entry => lines.Add(entry.Text);
        // The lowest possible draw, which wins the only reward of the lottery and appears as the
        // roll result in the expected log.
        Random.SetNextDraws(0);
        var pendingRewards = rewards.GetRewards(
            World.Current.Resources.Load<FixedRewardsScriptable>("ScriptableObjects/Rewards/Fixed/MapTrainingModeZone0101"),
            new LotteryRewards { LotteryLootRewards = [new() { percentChance = 1, lootRewardTags = [LootRewardTags.BaseContent] }], MinRoll = 1, MaxRoll = 1 });
        // The fixed crystal is at index 0, so the one from the lottery is at index 1. Its ID is
        // read from the result, because the test fixes the roll but not which of the tagged
        // crystals is chosen. Entries without a leading color tag are left out of the comparison.
        Assert.Equal(
        [
            "<color=lime>RewardManager: Pending Fixed loot Reward Added: crystal_first</color>",
            "<color=yellow>RewardManager: rollresult: 0</color>",
            "<color=white>RewardManager: rollResult: 0 reward percentchance: 1 runningPercentChance: 1</color>",
            $"<color=cyan>RewardManager: Pending Lottery Loot Reward Added: {pendingRewards.pendingLootRewards[1].lootBase.BaseID}</color>",
        ], lines.Where(static line => line.StartsWith('<')));
    }

    [Fact]
    public void Reward_tags_narrow_the_choice_and_a_tag_that_follows_an_empty_result_starts_over()
    {
        Assert.Equal(["voltusk"], Rewards.GetVettedAliensFromTags([AlienRewardTag.InternalTierS, AlienRewardTag.TorkTypeStamina]));
        Assert.Empty(Rewards.GetVettedAliensFromTags([AlienRewardTag.InternalTierS, AlienRewardTag.ReskinsGold]));
        // The first two tags have just been shown to leave nothing. If the third one only narrowed
        // that result, the list would stay empty; instead it must equal the list for the third tag
        // alone.
        Assert.Equal(
            Rewards.GetVettedAliensFromTags([AlienRewardTag.SpecialEvent01]),
            Rewards.GetVettedAliensFromTags([AlienRewardTag.InternalTierS, AlienRewardTag.ReskinsGold, AlienRewardTag.SpecialEvent01]));
    }

    [Fact]
    public void Heroes_are_not_drawn_when_the_collection_has_no_room_for_them()
    {
        // While there is room, the chances add up to 2.01 and a crystal comes up in .01 / 2.01,
        // about .5%, of the draws. Without heroes and sets the sum is .01, so draws are fractions
        // of 1 and most of the 50 give nothing.
        var lottery = new LotteryRewards
        {
            LotteryCharacterRewards = [new() { percentChance = 1, characterRewardTags = [CharacterRewardTag.BaseContent] }],
            LotterySetRewards = [new() { percentChance = 1, setRewardTags = [SetRewardTag.BaseContent] }],
            LotteryLootRewards = [new() { percentChance = .01f, lootRewardTags = [LootRewardTags.BaseContent] }],
            // The number of draws.
            MinRoll = 50,
            MaxRoll = 50,
        };
        // A set also contains a hero. With the seed of the test, none of the draws gives a crystal.
        Assert.Equal(50, Rewards.GetRewards(fixedRewards: null, lottery).pendingCharacterRewards.Count);

        var heroes = profile.Container.Resolve<InventoryCharacterCreator>();
        // Copies of one hero with different instance IDs are enough to fill the collection, as the
        // limit counts copies and not kinds.
        for (int i = 0; i < profile.Container.Resolve<GameConstantsScriptable>().CollectionCountLimit; i++)
        {
            Assert.True(heroes.TryCreateCharacterInstance(out var hero, "nima", $"h{i}", tier: 1, level: 1, xp: 0, boostLevels: null, energy: null));
            profile.Inventory.AddCharacter(hero, isNew: false);
        }
        var rewards = Rewards.GetRewards(fixedRewards: null, lottery);
        Assert.Empty(rewards.pendingCharacterRewards);
        // Crystals keep their chance of 1%. It must not grow to 100% because nothing else can be drawn.
        Assert.InRange(rewards.pendingLootRewards.Count, 0, 10);
    }

    WeakAssetReference? GetPicture(PendingRewards rewards)
    {
        var database = profile.Container.Resolve<VellScriptableDatabase>();
        // The order of the cases matters: a set also matches the pattern for a single hero, so it
        // has to be tested first. Each list pattern needs exactly one element, and a draw without
        // any reward ends in the null case.
        return rewards switch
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
