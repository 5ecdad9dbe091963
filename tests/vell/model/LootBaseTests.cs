namespace Vell.Tests.Model;

public class LootBaseTests
{
    [Fact]
    public void Chances_are_summed_by_stars_and_the_best_come_first()
    {
        var box = new LootBaseScriptable
        {
            _lotteryRewards = new()
            {
                _possibleCharacterRewards = [new() { starTier = 1, percentChance = 50 }, new() { starTier = 3, percentChance = 10 }],
                _possibleTorkRewards = [new() { starTier = 1, percentChance = 30 }],
                _possibleSetRewards = [new() { starTier = 2, percentChance = 10 }],
                _possibleLootRewards = [new() { percentChance = 500 }],
            },
        };
        Assert.Equal([(3, .1f), (2, .1f), (1, .8f)], box.GetTopLootChances().Select(chance => (chance.StarTier, chance.Chance)));
        Assert.Equal([3, 2], box.GetTopLootChances(2).Select(chance => chance.StarTier));
    }

    [Fact]
    public void A_set_gives_its_hero_and_its_alien_alike()
    {
        var rewards = new SetBaseScriptable { CharacterID = "nima", TorkID = "orbix" }.GetRewards(starTier: 3, level: 7);
        var hero = Assert.Single(rewards.FixedCharacterRewards);
        var alien = Assert.Single(rewards.FixedAlienRewards);
        Assert.Equal(("nima", 3, 7, 1), (hero.characterId, hero.starTier, hero.level, hero.number));
        Assert.Equal(("orbix", 3, 7, 1, 1), (alien.alienId, alien.starTier, alien.level, alien.number, alien.archetypeId));
    }

    [Fact]
    public void Copied_rewards_share_their_entries_but_not_their_money()
    {
        var source = new FixedRewards { CurrencyRewards = [new(CurrencyType.PremiumCurrency, 5)], FixedItemRewards = [new()], XPReward = 3 };
        var copy = new FixedRewards(source);
        copy.CurrencyRewards[0].Amount = 9;
        copy.FixedAlienRewards.Add(new());
        Assert.Equal(5, source.CurrencyRewards[0].Amount);
        Assert.Single(source.FixedAlienRewards);
        Assert.Empty(copy.FixedItemRewards);
        Assert.Equal(3, copy.XPReward);
    }

    [Fact]
    public void Draws_tell_their_stars_and_level()
    {
        var draw = new LotteryAlienReward { starTier = 3, level = 7 };
        Assert.True(draw.TryResolve<SelectableStarTier>(out var stars));
        Assert.Equal(3, stars.Tier);
        Assert.True(draw.TryResolve<int>(out int level));
        Assert.Equal(7, level);
        Assert.False(draw.TryResolve<string>(out _));
        Assert.False(new LotteryLootReward().TryResolve<SelectableStarTier>(out _, optional: true));
    }
}
