using System.Xml.Linq;
using Vell.Game.Battle;
using Vell.Game.Menu;
using Vell.Game.WorldMap;
using Vell.Tests.Model;

namespace Vell.Tests.Authored;

/// <summary>What the code expects of the collection's content.</summary>
public sealed class CollectionContentTests : IDisposable
{
    readonly World world = new();
    readonly VellScriptableDatabase database;

    public CollectionContentTests() => database = new(world, new PlayersBuild());

    public void Dispose() => world.Dispose();

    [Fact]
    public void Everything_has_an_id() => Assert.DoesNotContain("", (string[])
    [
        .. database.AllAlienBaseList.Keys, .. database.AllCharacterBaseList.Keys, .. database.AllLootBaseList.Keys, .. database.AllSetBaseList.Keys,
        .. database.AllWeaponBaseList.Keys, .. database.AllAlienTypeList.Keys, .. database.AllEnvironmentBaseList.Keys,
    ]);

    [Fact]
    public void Aliens_can_grow_and_fight()
    {
        Assert.All(database.AllAlienBaseList.Values, alien =>
        {
            Assert.NotEmpty(alien.TileStatGrowthDetails);
            Assert.NotEmpty(alien.HealthStatGrowthDetails);
            Assert.NotEmpty(alien.TileStatGrowthPattern.TypeGrowthPatterns);
            Assert.NotEmpty(alien.HealthStatGrowthPattern.TypeGrowthPatterns);
            Assert.NotEmpty(alien.AlienArchetypes);
            Assert.All(alien.AlienArchetypes, archetype => Assert.Equal(3, archetype.AbilityStructure.AbilityEquipment.Count));
            Assert.NotNull(world.Resources.Load<BattleArtInfo>(alien.ModelAsset.AbsoluteAssetPath["Resources/".Length..]));
            Assert.Single(alien.AlienTiles, tile => tile.HasTag(TileTags.alienType));
        });
    }

    [Fact]
    public void Abilities_say_what_they_cost_in_one_place() =>
        Assert.All(world.Resources.LoadAll<VellAbilityScriptable>("ScriptableObjects/Abilities").Where(static ability => ability.descriptors.Count > 0),
            static ability => Assert.Equal((0, 3), (ability.ChargeAmount, ability.EnemyAbilityChargeRate)));

    [Fact]
    public void Art_is_what_its_readers_load()
    {
        Assert.All(database.AllAlienBaseList.Values, alien =>
        {
            Load<Sprite>(alien.SimpleWeakAsset);
            Load<Sprite>(alien.HighResAsset.SpriteWeakAsset);
            Load<Sprite>(alien.AlienTypeSprite);
            Load<SkeletonData>(alien.AlienSkeletonUIAsset.SkeletonData);
        });
        Assert.All(database.AllCharacterBaseList.Values, hero =>
        {
            Assert.All([hero.SimpleWeakAsset, hero.ComplexWeakAsset, hero.HighResSecondaryAsset, hero.DialogueWeakAsset, hero.BoostWeakAsset,
                hero.QuickplayButtonAsset], Load<Sprite>);
            foreach (var figure in (WeakAssetReference[])[hero.ComplexWeakAsset, hero.HighResSecondaryAsset])
                if (figure.AbsoluteAssetPath.Contains("/fighters/")) Load<SkeletonData>(figure);
            Assert.All(hero.LaunchOptionEquipments, boost =>
            {
                Load<Sprite>(boost.SimpleWeakAsset);
                Load<SceneObject>(boost.LaunchLogicTemplateWeakAssetReference);
            });
        });
        Assert.All(database.AllLootBaseList.Values, box =>
        {
            Load<Sprite>(box.SimpleWeakAsset);
            Load<SceneObject>(box.ComplexWeakAsset);
        });
        Assert.All(database.AllSetBaseList.Values, set => Load<Sprite>(((IUIItemResource)set).SimpleWeakAsset));

        void Load<T>(IWeakAssetReference reference) where T : class => Assert.True(
            world.Resources.TryLoad<T>(reference.AbsoluteAssetPath["Resources/".Length..]) != null, $"no {typeof(T).Name} {reference.AbsoluteAssetPath}");
    }

    [Fact]
    public void No_two_aliens_of_a_type_enter_in_the_same_way() =>
        Assert.All(database.AllAlienBaseList.Values.GroupBy(static alien => alien.AlienType), type =>
        {
            for (int form = 0; form < 2; form++)
                Assert.Distinct(type.Select(alien => alien.GetTransformationAbilityForTier(form.ToString())));
        });

    [Fact]
    public void Heroes_have_an_ability_for_each_boost_slot()
    {
        var economy = world.Resources.Load<GameConstantsScriptable>("GameConstants").EconomyScriptable;
        Assert.All(database.AllCharacterBaseList.Values, hero => Assert.Equal(economy.BoostSlotUnlockTiers.Count, hero.LaunchOptionEquipments.Count));
    }

    [Fact]
    public void Nothing_that_makes_stronger_is_free()
    {
        var constants = world.Resources.Load<GameConstantsScriptable>("GameConstants");
        for (int level = 1; level < constants.GetMaxAlienLevel(5); level++)
            Assert.All([CurrencyType.BasicCurrency, CurrencyType.PremiumCurrency], currency =>
                Assert.True(constants.EconomyScriptable.GetLevelUpgradeCost(level, currency) > 0, $"level {level} in {currency}"));
        for (int slot = 0; slot < constants.EconomyScriptable.BoostSlotUnlockTiers.Count; slot++)
            for (int level = 0; level < constants.MaxBoostImprovementLevel; level++)
                Assert.True(constants.GetBoostImprovementCost(slot, level).Amount > 0, $"boost {slot} of level {level}");
    }

    [Fact]
    public void Boosts_promise_something_else_at_every_level()
    {
        var texts = XDocument.Load(Path.Combine(ContentFolder.Find(), "Localization/en/Strings.xml")).Root!.Elements().Elements();
        var constants = world.Resources.Load<GameConstantsScriptable>("GameConstants");
        var descriptions = new BoostDescriptionService(constants, TestTexts.Helper([.. texts.Select(text => (text.Name.LocalName, text.Value))]));
        Assert.All(database.AllCharacterBaseList.Values, hero =>
        {
            for (int slot = 0; slot < hero.LaunchOptionEquipments.Count; slot++)
            {
                var promises = Enumerable.Range(1, constants.MaxBoostImprovementLevel).Select(level => descriptions.DescribeBoost(
                    new CharacterRepresentation("", "", hero), new MutableCharacterProgress(5, 1, 0, [level, level, level]), slot).LocalizedDescription).ToList();
                Assert.Distinct(promises);
                Assert.DoesNotContain(promises, promise => promise.Contains('~') || promise.Contains("[#"));
            }
        });
    }

    [Fact]
    public void Teams_are_complete()
    {
        Assert.All(world.Resources.LoadAll<CombatCharacterInstanceTemplateScriptable>(), team =>
        {
            Assert.NotNull(team.CharacterBase);
            Assert.NotEmpty(team.AlienLoadoutTemplates);
            Assert.NotEqual(0, team.Character.BoostLevels?.Count);
            Assert.All(team.AlienLoadoutTemplates, alien => Assert.NotNull(alien.AlienBase.GetTransformationAbilityForTier(alien.ArchetypeId)));
            if (team.SwapsByHealthDifference) Assert.InRange(Math.Max(team.winningIndex, team.losingIndex), 0, team.AlienLoadoutTemplates.Count - 1);
        });
    }

    [Fact]
    public void Tables_cover_every_star_tier()
    {
        var constants = world.Resources.Load<GameConstantsScriptable>("GameConstants");
        Assert.Equal(constants.MaxTorkStarTier, constants.ColourTable.ColoursForTier.Count);
        Assert.Equal(constants.MaxTorkStarTier, constants.StatBalanceScriptable.tierGrowthMultipliers.Count);
        Assert.Equal(constants.MaxTorkStarTier, constants.maxTorkLevelByTier.Count);
        Assert.NotEmpty(constants.ColourTable.staminaDrainColourTable);
        Assert.NotEmpty(constants.ColourTable.staminaRestoreColourTable);
        Assert.NotEmpty(constants.EconomyScriptable.BoostImprovementCurves);
        Assert.NotNull(constants.EconomyScriptable.FallbackFixedReward);
        Assert.NotNull(constants.EconomyScriptable.FallbackLotteryReward);
        Assert.NotNull(constants.EconomyScriptable.DefeatReward);
        for (int level = 1; level <= constants.GetMaxAlienLevel(5); level++)
            Assert.True(constants.EconomyScriptable.BattlesToLevelUpForEqualOpponent.Evaluate(level) > 0);
    }

    [Fact]
    public void Fixed_rewards_name_things_that_exist()
    {
        Assert.All(AllFixedRewards(), rewards =>
        {
            Assert.All(rewards.FixedCharacterRewards, reward => Assert.True(database.GetCharacterBase(reward.characterId) != null, $"no hero '{reward.characterId}'"));
            Assert.All(rewards.FixedAlienRewards, reward => Assert.True(database.GetAlienBase(reward.alienId) is { } alien
                && reward.archetypeId >= 0 && reward.archetypeId < alien.ArchetypeCount, $"no alien '{reward.alienId}' with a form {reward.archetypeId}"));
            Assert.All(rewards.FixedLootRewards, reward => Assert.True(database.GetLootBase(reward.lootID) != null, $"no crystal '{reward.lootID}'"));
            Assert.All(rewards.FixedSetRewards, reward => Assert.True(database.GetSetBase(reward.setID) != null, $"no set '{reward.setID}'"));
            Assert.All(rewards.FixedItemRewards, reward => Assert.True(ItemTypeUtility.SelectForItemTypeId(reward.ItemType, _ => { })));
        });
        Assert.All(database.AllSetBaseList.Values, set =>
        {
            Assert.NotNull(database.GetCharacterBase(set.CharacterID));
            Assert.NotNull(database.GetAlienBase(set.TorkID));
        });
    }

    /// <summary>The server refuses the whole win or crystal otherwise.</summary>
    [Fact]
    public void Nobody_comes_with_more_stars_or_levels_than_there_are()
    {
        var constants = world.Resources.Load<GameConstantsScriptable>("GameConstants");
        Assert.All(AllFixedRewards(), rewards =>
        {
            Assert.All(rewards.FixedCharacterRewards, hero => AssertExists(hero.starTier, hero.level, isHero: true));
            Assert.All(rewards.FixedAlienRewards, alien => AssertExists(alien.starTier, alien.level));
            Assert.All(rewards.FixedSetRewards, set => AssertExists(set.starTier, set.level));
        });
        Assert.All(world.Resources.LoadAll<LotteryRewardsScriptable>(), lottery =>
        {
            Assert.All(lottery.LotteryCharacterRewards, hero => AssertExists(hero.starTier, hero.level, isHero: true));
            Assert.All([.. lottery.LotteryAlienRewards, .. lottery.LotterySetRewards], (LotteryTierReward alien) => AssertExists(alien.starTier, alien.level));
        });

        void AssertExists(int stars, int level, bool isHero = false)
        {
            int most = isHero ? constants.MaxCharacterStarTier : constants.MaxTorkStarTier;
            Assert.InRange(stars, 1, most);
            Assert.InRange(level, 1, isHero ? constants.MaxCharacterLevel : constants.GetMaxAlienLevel(most));
        }
    }

    [Fact]
    public void Lotteries_always_find_something()
    {
        Assert.All(world.Resources.LoadAll<LotteryRewardsScriptable>(), lottery =>
        {
            Assert.All(lottery.LotteryCharacterRewards, reward => AssertCarried(reward.characterRewardTags, database.AllCharacterBaseList.Values, hero => hero.RewardTag));
            Assert.All(lottery.LotteryAlienRewards, reward => AssertCarried(reward.alienRewardTags, database.AllAlienBaseList.Values, alien => alien.RewardTag));
            Assert.All(lottery.LotteryLootRewards, reward => AssertCarried(reward.lootRewardTags, database.AllLootBaseList.Values, loot => loot.RewardTag));
            Assert.All(lottery.LotterySetRewards, reward => AssertCarried(reward.setRewardTags, database.AllSetBaseList.Values, set => set.RewardTag));
        });

        static void AssertCarried<TTag, TBase>(List<TTag> tags, IEnumerable<TBase> all, Func<TBase, IReadOnlyList<TTag>> carried)
        {
            Assert.NotEmpty(tags);
            Assert.Contains(all, item => tags.TrueForAll(tag => carried(item).Contains(tag)));
        }
    }

    [Fact]
    public void Loot_boxes_are_never_empty() => Assert.All(database.AllLootBaseList.Values, box =>
    {
        if (box.LotteryRewards is { } lottery)
        {
            ILotteryReward[] entries = [.. lottery.LotteryCharacterRewards, .. lottery.LotteryAlienRewards, .. lottery.LotteryLootRewards, .. lottery.LotterySetRewards];
            float sum = entries.Sum(static entry => entry.PercentChance);
            Assert.True(MathF.Abs(sum - 1) < .001f, $"{lottery}: the chances add up to {sum}, not 1");
        }
        else Assert.True(box.FixedRewards is { } rewards
            && rewards.FixedAlienRewards.Count + rewards.FixedCharacterRewards.Count + rewards.CurrencyRewards.Count > 0, $"{box} is empty");
    });

    [Fact]
    public void Heroes_and_aliens_come_with_as_many_stars_as_their_pages_have_places_for()
    {
        var crystals = database.AllLootBaseList.Values.Select(static box => box.LotteryRewards).OfType<ILotteryRewards>().ToList();
        Assert.Equal((StarRow.Most, StarRow.Most), (
            crystals.SelectMany(static crystal => crystal.LotteryCharacterRewards).Max(static reward => reward.starTier),
            crystals.SelectMany(static crystal => crystal.LotteryAlienRewards).Max(static reward => reward.starTier)));
    }

    [Fact]
    public void Menu_and_scenes_are_complete()
    {
        var panels = new VellNavigablePanelDatabase(world);
        NavigablePanelScriptable[] known = [panels.Home!, panels.Play!, panels.Team!, panels.Shop!, panels.Options!];
        Assert.Equal(known, panels.AllPanels.Intersect(known));
        var scenes = new SceneDatabase(world);
        Assert.Equivalent(new[] { scenes.Menu, scenes.Map, scenes.Battle }, scenes.AllSettings);
    }

    IEnumerable<IFixedRewards> AllFixedRewards() =>
    [
        .. world.Resources.LoadAll<FixedRewardsScriptable>(),
        .. world.Resources.LoadAll<QuickPlayEncounterScriptable>()
            .SelectMany(static slot => slot.firstTimeRewards.Concat(slot.continuousRewards)).Select(static reward => reward.FixedRewards),
    ];

    sealed class PlayersBuild : IReleaseBuildService
    {
        public bool IsReleaseBuild => true;
    }
}
