/*
 * Checks the reward data behind crystals: the chances they show, the fixed rewards that a set
 * turns into, the copying of rewards and the reading of single values from a lottery reward. The
 * tests build the data directly in code, so they need neither a TestWorld nor clean-up.
 */
namespace Vell.Tests.Model;

public class LootBaseTests
{
    [Fact]
    public void Crystal_chances_are_added_up_by_star_tier_and_the_highest_tier_comes_first()
    {
        var crystal = new LootBaseScriptable
        {
            // Only the ratio of the chances counts. Those of heroes, aliens and sets add up to 100 here.
            _lotteryRewards = new()
            {
                _possibleCharacterRewards = [new() { starTier = 1, percentChance = 50 }, new() { starTier = 3, percentChance = 10 }],
                _possibleTorkRewards = [new() { starTier = 1, percentChance = 30 }],
                _possibleSetRewards = [new() { starTier = 2, percentChance = 10 }],
                // Not counted: crystals have no stars.
                _possibleLootRewards = [new() { percentChance = 500 }],
            },
        };
        // One star has 50 from heroes and 30 from aliens, so 80 of 100 gives .8. The other two
        // tiers have 10 each. Counting the 500 of the crystals would shrink all of them.
        Assert.Equal([(3, .1f), (2, .1f), (1, .8f)], crystal.GetTopLootChances().Select(chance => (chance.StarTier, chance.Chance)));
        // The list is cut after sorting, so the most likely tier, with one star, is the one left
        // out.
        Assert.Equal([3, 2], crystal.GetTopLootChances(topCount: 2).Select(chance => chance.StarTier));
    }

    [Fact]
    public void A_set_of_a_hero_and_an_alien_gives_both_the_same_stars_and_level()
    {
        var rewards = new SetBaseScriptable { CharacterID = "nima", TorkID = "orbix" }.GetRewards(starTier: 3, level: 7);
        var hero = Assert.Single(rewards.FixedCharacterRewards);
        var alien = Assert.Single(rewards.FixedAlienRewards);
        Assert.Equal(("nima", 3, 7, 1), (hero.characterId, hero.starTier, hero.level, hero.number));
        Assert.Equal(("orbix", 3, 7, 1), (alien.alienId, alien.starTier, alien.level, alien.number));
        // Rewarded aliens have form 1, the second one, unless the reward says otherwise.
        Assert.Equal(1, alien.archetypeId);
    }

    [Fact]
    public void Copied_rewards_have_their_own_currency_amounts_share_the_list_of_aliens_and_leave_out_items()
    {
        var source = new FixedRewards { CurrencyRewards = [new(CurrencyType.PremiumCurrency, 5)], FixedItemRewards = [new()], XPReward = 3 };
        var copy = new FixedRewards(source);
        // Changes the copy only: the amount is a separate object in each.
        copy.CurrencyRewards[0].Amount = 9;
        // Adds through the copy, and the source sees it too, because both refer to one list.
        copy.FixedAlienRewards.Add(new());
        Assert.Equal(5, source.CurrencyRewards[0].Amount);
        Assert.Single(source.FixedAlienRewards);
        Assert.Empty(copy.FixedItemRewards);
        Assert.Equal(3, copy.XPReward);
    }

    [Fact]
    public void A_lottery_reward_can_be_resolved_to_its_star_tier_and_level()
    {
        var reward = new LotteryAlienReward { starTier = 3, level = 7 };
        // The requested type selects the value: SelectableStarTier gives the stars and int the
        // level. A type that the reward can't supply returns false instead of throwing.
        Assert.True(reward.TryResolve<SelectableStarTier>(out var stars));
        Assert.Equal(3, stars.Tier);
        Assert.True(reward.TryResolve<int>(out int level));
        Assert.Equal(7, level);
        Assert.False(reward.TryResolve<string>(out _));
        // Crystals have no stars.
        Assert.False(new LotteryLootReward().TryResolve<SelectableStarTier>(out _, optional: true));
    }
}
