/*
 * Loads the game's real content into a world and checks the rules that the code relies on but the
 * files can't enforce. The database supplies heroes, aliens, crystals and sets by ID, while other
 * assets come from the world's resources. xUnit creates an instance of the class for each test, so
 * each has its own world and disposes of it. Assert.All goes through all items before it fails,
 * and many messages name the field in the content that has to be changed.
 */
using System.Xml.Linq;
using Vell.Game.Battle;
using Vell.Game.Menu;
using Vell.Game.WorldMap;
using Vell.Tests.Model;

namespace Vell.Tests.Authored;

/// <summary>Checks that heroes, aliens, crystals and rewards have everything that the code expects of them.</summary>
public sealed class CollectionContentTests : IDisposable
{
    /// <summary>Paths of art begin with this folder, but the content's own paths don't.</summary>
    const string ArtPathPrefix = "Resources/";

    /// <summary>
    /// Field initialisers run before the constructor's body, so the world exists when the database
    /// is built from it.
    /// </summary>
    readonly World world = new();
    readonly VellScriptableDatabase database;

    public CollectionContentTests() => database = new(world, new ReleaseBuild());

    public void Dispose() => world.Dispose();

    /// <summary>
    /// An item without an ID would be listed under an empty key. GetValueOrDefault returns null if
    /// there is none, which passes. The cast gives the lookups, which return different types, a
    /// common one.
    /// </summary>
    [Fact]
    public void No_item_of_the_collection_has_an_empty_ID() => Assert.All((Asset?[])
    [
        database.AllAlienBaseList.GetValueOrDefault(""), database.AllCharacterBaseList.GetValueOrDefault(""), database.AllLootBaseList.GetValueOrDefault(""),
        database.AllSetBaseList.GetValueOrDefault(""), database.AllWeaponBaseList.GetValueOrDefault(""), database.AllAlienTypeList.GetValueOrDefault(""),
        database.AllEnvironmentBaseList.GetValueOrDefault(""),
    ], static item => Assert.True(item == null, "its ID is missing"));

    [Fact]
    public void Every_alien_has_growth_stats_a_model_a_type_tile_and_three_abilities_per_form()
    {
        Assert.All(database.AllAlienBaseList.Values, alien =>
        {
            // Checked first, because the next step reads the type's name.
            Assert.True(alien.AlienType != null, "_alienTypeScriptable is missing");
            // Cuts off the first four characters and puts Tag in front, so an asset named TypeX
            // needs the tag TagX.
            string tag = $"Tag{((Asset)alien.AlienType).AssetName["Type".Length..]}";
            Assert.True(alien.AlienTags.Any(other => ((Asset)other).AssetName == tag), $"_alienTags must name {tag}, like _alienTypeScriptable");
            Assert.True(alien.ModelAsset.HasAssetPath, "_alienModel is missing");
            // A stat may be zero, but an alien without health would have lost before the fight.
            Assert.True(
                alien is { BaseSmartPoints: >= 0, BaseSpeedPoints: >= 0, BaseStrengthPoints: >= 0, BaseHealthPoints: > 0 },
                "_statPointBreakdown can't have negative numbers, and needs health");
            Assert.NotEmpty(alien.TileStatGrowthDetails);
            Assert.NotEmpty(alien.HealthStatGrowthDetails);
            Assert.NotEmpty(alien.TileStatGrowthPattern.TypeGrowthPatterns);
            Assert.NotEmpty(alien.HealthStatGrowthPattern.TypeGrowthPatterns);
            // Other tests here also count on two forms, numbered 0 and 1.
            Assert.True(alien.ArchetypeCount == 2, "_alienArchetypes must name two forms");
            Assert.All(alien.AlienArchetypes, archetype =>
            {
                Assert.True(archetype.AbilityStructure.AbilityEquipment.Count == 3, "_abilityEquipment must name three abilities");
                // This also holds for an ability without descriptors. The test of abilities makes
                // sure that such an ability has a charge of its own.
                Assert.All(archetype.AbilityStructure.AbilityEquipment, static ability =>
                    Assert.True(ability.descriptors.All(static descriptor => descriptor.ChargeAmount > 0), "chargeAmount must be positive for each star"));
            });
            // The resources expect paths without the leading folder, so it is cut off. The model
            // must also load as battle art and not just be named.
            Assert.NotNull(world.Resources.Load<BattleArtInfo>(alien.ModelAsset.AbsoluteAssetPath[ArtPathPrefix.Length..]));
            // Exactly one tile may have the tag: none would leave the alien without a tile of its
            // type, and two would be ambiguous.
            Assert.Single(alien.AlienTiles, tile => tile.HasTag(TileTags.alienType));
        });
    }

    [Fact]
    public void Every_ability_has_an_effect_that_ends_an_icon_and_a_charge()
    {
        // Goes through the whole folder, so abilities that no alien uses are checked too.
        Assert.All(world.Resources.LoadAll<VellAbilityScriptable>("ScriptableObjects/Abilities"), ability =>
        {
            // Must come before the next check, which loads the template from this location.
            Assert.True(ability.AbilityLogic.IsValid(), "abilityLogic is missing");
            // Inactive objects are searched as well, because the final step may lie on one that is
            // only activated while the ability runs.
            Assert.True(world.Resources.Load<SceneObject>(ability.AbilityLogic.resourceLocation).GetAllInChildren<VellAbilityEnd>(includeInactive: true).Any(),
                $"{ability.AbilityLogic.resourceLocation}.json: the step VellAbilityEnd is missing, without which the team can't use any further ability");
            Assert.True(ability.Visual != null, "visual is missing");
            // Stars without an entry of their own use the last one.
            Assert.True(ability.descriptors.Count > 0 || ability.ChargeAmount > 0, "descriptors must have at least one entry");
            // The descriptors have their own values, so other values than the defaults would have no effect.
            Assert.True(ability.descriptors.Count == 0 || ability is { ChargeAmount: 0, EnemyAbilityChargeRate: 3 }, "chargeAmount and enemyAbilityChargeRate must only be in the descriptors");
        });
    }

    [Fact]
    public void Art_that_the_collection_names_exists_and_has_the_type_that_the_code_loads()
    {
        Assert.All(database.AllAlienBaseList.Values, alien =>
        {
            // Load, at the end of this test, fails if the asset is missing. The type argument is
            // the type as which the picture or skeleton is requested.
            Load<Sprite>(alien.SimpleWeakAsset);
            Load<Sprite>(alien.HighResAsset.SpriteWeakAsset);
            Load<Sprite>(alien.AlienTypeSprite);
            Load<SkeletonData>(alien.AlienSkeletonUIAsset.SkeletonData);
        });
        Assert.All(database.AllCharacterBaseList.Values, hero =>
        {
            Assert.All([hero.SimpleWeakAsset, hero.ComplexWeakAsset, hero.HighResSecondaryAsset, hero.DialogueWeakAsset, hero.BoostWeakAsset,
                hero.QuickplayButtonAsset], Load<Sprite>);
            // Fighters also have a skeleton, with which they are animated.
            foreach (var figure in (WeakAssetReference[])[hero.ComplexWeakAsset, hero.HighResSecondaryAsset])
                if (figure.AbsoluteAssetPath.Contains("/fighters/")) Load<SkeletonData>(figure);
            // A boost needs both a picture for the menu and a template with the logic that it
            // launches.
            Assert.All(hero.LaunchOptionEquipments, boost =>
            {
                Load<Sprite>(boost.SimpleWeakAsset);
                Load<SceneObject>(boost.LaunchLogicTemplateWeakAssetReference);
            });
        });
        Assert.All(database.AllLootBaseList.Values, crystal =>
        {
            Load<Sprite>(crystal.SimpleWeakAsset);
            Load<SceneObject>(crystal.ComplexWeakAsset);
        });
        Assert.All(database.AllSetBaseList.Values, set => Load<Sprite>(((IUIItemResource)set).SimpleWeakAsset));

        // Shared by all the checks above. It works on the reference's path, so the kind of item
        // that holds the reference doesn't matter.
        void Load<T>(IWeakAssetReference reference) where T : class
        {
            // Turns "Resources/a/b" into "a/b". A reference without a path is passed on as an
            // empty one, since cutting the prefix from it would throw instead of reporting what is
            // missing.
            string path = reference.AbsoluteAssetPath.Length > 0 ? reference.AbsoluteAssetPath[ArtPathPrefix.Length..] : "";
            Assert.True(world.Resources.TryLoad<T>(path) != null, $"there is no {typeof(T).Name} '{path}'");
        }
    }

    /// <summary>
    /// Groups the aliens by type, and then by the ability of one form, so a group of two or more is
    /// a clash. Aliens of different types may share an ability. Aliens without one are grouped
    /// under null, so two of them in a type fail as well.
    /// </summary>
    [Fact]
    public void No_two_aliens_of_a_type_share_the_ability_with_which_they_enter() =>
        Assert.All(database.AllAlienBaseList.Values.GroupBy(static alien => alien.AlienType), type =>
        {
            // Each alien has two forms. In spite of its name, the method takes a form and not a star tier.
            for (int form = 0; form < 2; form++)
                Assert.All(type.GroupBy(alien => alien.GetTransformationAbilityForTier(form.ToString())), static aliens =>
                    Assert.True(aliens.Count() == 1, $"{string.Join(" and ", aliens)} must not have the same _onTransformAbility"));
        });

    [Fact]
    public void Every_hero_has_a_boost_for_each_boost_slot()
    {
        var economy = world.Resources.Load<GameConstantsScriptable>("GameConstants").EconomyScriptable;
        // The number of slots is the number of star tiers at which one is unlocked, so adding a
        // tier there demands another boost from each hero.
        int slots = economy.BoostSlotUnlockTiers.Count;
        // The count must match exactly: a surplus boost would have no slot.
        Assert.All(database.AllCharacterBaseList.Values, hero => Assert.True(hero.LaunchOptionEquipments.Count == slots, $"_launchOptionEquipments must name {slots} boosts"));
    }

    [Fact]
    public void Every_new_level_of_an_alien_or_a_boost_costs_something()
    {
        var constants = world.Resources.Load<GameConstantsScriptable>("GameConstants");
        // The cost at a level pays for the step to the next one, so the loop stops before the
        // highest level, from which there is no step.
        for (int level = 1; level < constants.GetMaxAlienLevel(constants.MaxTorkStarTier); level++)
            Assert.All([CurrencyType.BasicCurrency, CurrencyType.PremiumCurrency], currency =>
                Assert.True(constants.EconomyScriptable.GetLevelUpgradeCost(level, currency) > 0, $"level {level} in {currency}"));
        // Slots are numbered from 0. The inner loop also leaves out the highest level, as there is
        // nothing left to buy.
        for (int slot = 0; slot < constants.EconomyScriptable.BoostSlotUnlockTiers.Count; slot++)
            // At level 0, the boost is still locked.
            for (int level = 0; level < constants.MaxBoostImprovementLevel; level++)
                Assert.True(constants.GetBoostImprovementCost(slot, level).Amount > 0, $"boost {slot} of level {level}");
    }

    [Fact]
    public void Boost_descriptions_differ_at_every_level_and_have_no_unfilled_placeholders()
    {
        // The texts are two levels below the root, inside groups. An element's name is the key of
        // the text and its content the value.
        var texts = XDocument.Load(Path.Combine(ContentFolder.Find(), "Localization/en/Strings.xml")).Root!.Elements().Elements();
        var constants = world.Resources.Load<GameConstantsScriptable>("GameConstants");
        // Uses the real English texts, so a mistake in a translation key or a placeholder shows up
        // here.
        var descriptions = new BoostDescriptionService(constants, TestTexts.CreateHelper([.. texts.Select(text => (text.Name.LocalName, text.Value))]));
        Assert.All(database.AllCharacterBaseList.Values, hero =>
        {
            // The index of the boost in the hero's list is also the number of its slot.
            for (int slot = 0; slot < hero.LaunchOptionEquipments.Count; slot++)
            {
                // All three boosts get the same level, so the described one has it whichever slot
                // is asked for. Levels begin at 1, the first at which a boost is unlocked. The
                // list is built once because it is examined twice.
                var boostTexts = Enumerable.Range(1, constants.MaxBoostImprovementLevel).Select(level => descriptions.DescribeBoost(
                    new CharacterRepresentation("", "", hero), new MutableCharacterProgress(starTier: 5, level: 1, xp: 0, [level, level, level]), slot).LocalizedDescription).ToList();
                // Also catches values that differ but are rounded to the same number, which would
                // make an upgrade look useless.
                Assert.Distinct(boostTexts);
                // Placeholders look like ~ or [#amount].
                Assert.DoesNotContain(boostTexts, text => text.Contains('~') || text.Contains("[#"));
            }
        });
    }

    [Fact]
    public void Every_team_has_a_hero_aliens_with_an_entrance_ability_and_valid_swap_indices()
    {
        // No folder is given, so teams are checked wherever they are in the content.
        Assert.All(world.Resources.LoadAll<CombatCharacterInstanceTemplateScriptable>(), team =>
        {
            Assert.True(team.CharacterBase != null, "CharacterBase is missing");
            Assert.NotEmpty(team.AlienLoadoutTemplates);
            // A missing list is accepted, because null differs from 0. Only a list that is present
            // but empty fails.
            Assert.NotEqual(0, team.Character.BoostLevels?.Count);
            // The form is given as text. The ability is null if the alien has no such form or the
            // form has no entrance ability.
            Assert.All(team.AlienLoadoutTemplates, alien => Assert.True(alien.AlienBase.GetTransformationAbilityForTier(alien.ArchetypeId) != null,
                $"{alien.AlienBase} has no form {alien.ArchetypeId} with an _onTransformAbility. The first form is 0"));
            // Both the profiles and the health milestones are measured against this number.
            int aliens = team.AlienLoadoutTemplates.Count;
            // Swaps that go through the aliens in turn leave out those without a profile.
            Assert.True(team is { SwapsByHealth: false, SwapsByFrequency: false } || team.AIProfiles.Length == aliens, $"aiProfiles must name {aliens} profiles, one for each alien");
            // A team of 3 aliens can swap twice and so needs 2 milestones. They are fractions of
            // health, and neither 0 nor 1 is allowed: the alien would have lost already, or not
            // have been hit yet.
            Assert.True(!team.SwapsByHealth || team.HealthSwapMilestones.Length >= aliens - 1 && team.HealthSwapMilestones.All(static health => health is > 0 and < 1),
                $"healthSwapMilestones must have at least {aliens - 1} numbers between 0 and 1, one for each swap");
            // Testing the larger index keeps both of them within the list: with 3 aliens, neither
            // can be above 2.
            if (team.SwapsByHealthDifference) Assert.InRange(Math.Max(team.winningIndex, team.losingIndex), 0, team.AlienLoadoutTemplates.Count - 1);
        });
    }

    [Fact]
    public void Balance_tables_cover_every_star_tier_and_fallback_rewards_exist()
    {
        var constants = world.Resources.Load<GameConstantsScriptable>("GameConstants");
        // These tables have one entry for each star tier. A shorter one would leave the highest
        // tiers without a colour, multiplier or level limit.
        Assert.Equal(constants.MaxTorkStarTier, constants.ColourTable.ColoursForTier.Count);
        Assert.Equal(constants.MaxTorkStarTier, constants.StatBalanceScriptable.tierGrowthMultipliers.Count);
        Assert.Equal(constants.MaxTorkStarTier, constants.maxTorkLevelByTier.Count);
        Assert.NotEmpty(constants.ColourTable.staminaDrainColourTable);
        Assert.NotEmpty(constants.ColourTable.staminaRestoreColourTable);
        Assert.NotEmpty(constants.EconomyScriptable.BoostImprovementCurves);
        // The fallbacks and the reward for a defeat are single references, so it is enough that
        // they are set.
        Assert.NotNull(constants.EconomyScriptable.FallbackFixedReward);
        Assert.NotNull(constants.EconomyScriptable.FallbackLotteryReward);
        Assert.NotNull(constants.EconomyScriptable.DefeatReward);
        // Includes the highest level, unlike the loop over upgrade costs, because battles are
        // still fought at that level.
        for (int level = 1; level <= constants.GetMaxAlienLevel(constants.MaxTorkStarTier); level++)
            Assert.True(constants.EconomyScriptable.BattlesToLevelUpForEqualOpponent.Evaluate(level) > 0);
    }

    [Fact]
    public void Fixed_rewards_and_sets_refer_only_to_items_that_exist()
    {
        // Rewards name items by ID, so a typing mistake would otherwise only show when the reward
        // is given.
        Assert.All(AllFixedRewards(), rewards =>
        {
            Assert.All(rewards.FixedCharacterRewards, reward => Assert.True(database.GetCharacterBase(reward.characterId) != null, $"no hero '{reward.characterId}'"));
            // The pattern gives the alien a name only if it was found, and the form is compared
            // with its count afterwards. With two forms, 0 and 1 are valid.
            Assert.All(rewards.FixedAlienRewards, reward => Assert.True(database.GetAlienBase(reward.alienId) is { } alien
                && reward.archetypeId >= 0 && reward.archetypeId < alien.ArchetypeCount, $"no alien '{reward.alienId}' with a form {reward.archetypeId}"));
            Assert.All(rewards.FixedLootRewards, reward => Assert.True(database.GetLootBase(reward.lootID) != null, $"no crystal '{reward.lootID}'"));
            Assert.All(rewards.FixedSetRewards, reward => Assert.True(database.GetSetBase(reward.setID) != null, $"no set '{reward.setID}'"));
            // SelectForItemTypeId returns whether the item type exists. Its callback, which receives the type, has nothing to do here.
            Assert.All(rewards.FixedItemRewards, reward => Assert.True(ItemTypeUtility.SelectForItemTypeId(reward.ItemType, _ => { })));
        });
        // A set is a reward that consists of a hero and an alien.
        Assert.All(database.AllSetBaseList.Values, set =>
        {
            // Both halves are needed, as a set with an unknown hero or alien couldn't be handed
            // out in full.
            Assert.NotNull(database.GetCharacterBase(set.CharacterID));
            Assert.NotNull(database.GetAlienBase(set.TorkID));
        });
    }

    /// <summary>The server refuses a whole win or crystal if the stars or the level of a reward are invalid.</summary>
    [Fact]
    public void Rewarded_heroes_and_aliens_have_valid_star_tiers_and_levels()
    {
        var constants = world.Resources.Load<GameConstantsScriptable>("GameConstants");
        Assert.All(AllFixedRewards(), rewards =>
        {
            Assert.All(rewards.FixedCharacterRewards, hero => AssertValid(hero.starTier, hero.level, isHero: true));
            Assert.All(rewards.FixedAlienRewards, alien => AssertValid(alien.starTier, alien.level));
            // A set has one star tier and one level, which are held to the limits of aliens.
            Assert.All(rewards.FixedSetRewards, set => AssertValid(set.starTier, set.level));
        });
        // Lotteries are separate assets that AllFixedRewards doesn't include, so they need a pass
        // of their own.
        Assert.All(world.Resources.LoadAll<LotteryRewardsScriptable>(), lottery =>
        {
            Assert.All(lottery.LotteryCharacterRewards, hero => AssertValid(hero.starTier, hero.level, isHero: true));
            // Alien and set entries have different types. The parameter's type is written out so
            // that the combined list gets a common one.
            Assert.All([.. lottery.LotteryAlienRewards, .. lottery.LotterySetRewards], (LotteryTierReward alien) => AssertValid(alien.starTier, alien.level));
        });

        // Heroes and aliens have different limits, so the caller says which apply. The default is
        // an alien.
        void AssertValid(int stars, int level, bool isHero = false)
        {
            int maxStars = isHero ? constants.MaxCharacterStarTier : constants.MaxTorkStarTier;
            Assert.InRange(stars, 1, maxStars);
            // Both ends of the range are valid. Heroes have one highest level, while that of
            // aliens depends on a star tier, for which the highest is used here.
            Assert.InRange(level, 1, isHero ? constants.MaxCharacterLevel : constants.GetMaxAlienLevel(maxStars));
        }
    }

    [Fact]
    public void Every_lottery_entry_matches_at_least_one_item_by_its_tags()
    {
        Assert.All(world.Resources.LoadAll<LotteryRewardsScriptable>(), lottery =>
        {
            // The four kinds of reward have tags of different types, so each passes its own tags,
            // items and way to read an item's tags.
            Assert.All(lottery.LotteryCharacterRewards, reward => AssertAnyHasTags(reward.characterRewardTags, database.AllCharacterBaseList.Values, hero => hero.RewardTag));
            Assert.All(lottery.LotteryAlienRewards, reward => AssertAnyHasTags(reward.alienRewardTags, database.AllAlienBaseList.Values, alien => alien.RewardTag));
            Assert.All(lottery.LotteryLootRewards, reward => AssertAnyHasTags(reward.lootRewardTags, database.AllLootBaseList.Values, crystal => crystal.RewardTag));
            Assert.All(lottery.LotterySetRewards, reward => AssertAnyHasTags(reward.setRewardTags, database.AllSetBaseList.Values, set => set.RewardTag));
        });

        // One item must have all the tags of the entry. It isn't enough if each tag is found on a
        // different item.
        static void AssertAnyHasTags<TTag, TBase>(List<TTag> tags, IEnumerable<TBase> items, Func<TBase, IReadOnlyList<TTag>> getTags)
        {
            // Must come first, because TrueForAll is true for an empty list and an entry without
            // tags would match any item.
            Assert.NotEmpty(tags);
            Assert.True(items.Any(item => tags.TrueForAll(tag => getTags(item).Contains(tag))), $"nothing has all the tags {string.Join(", ", tags)}");
        }
    }

    /// <summary>
    /// A crystal draws from a lottery if it has one. Otherwise it needs fixed rewards with at least
    /// one alien, hero or amount of currency.
    /// </summary>
    [Fact]
    public void Crystals_are_never_empty() => Assert.All(database.AllLootBaseList.Values, crystal =>
    {
        if (crystal.LotteryRewards is { } lottery)
        {
            // The chances are shared by all four kinds of entries, so these are put into one array
            // before they are added up.
            ILotteryReward[] entries = [.. lottery.LotteryCharacterRewards, .. lottery.LotteryAlienRewards, .. lottery.LotteryLootRewards, .. lottery.LotterySetRewards];
            float sum = entries.Sum(static entry => entry.PercentChance);
            // The sum of floats is rarely exact, so a small difference is tolerated: .9995 passes
            // and .99 doesn't.
            Assert.True(MathF.Abs(sum - 1) < .001f, $"{lottery}: the chances add up to {sum}, not 1");
            Assert.True(lottery.MinRoll >= 0 && lottery.MinRoll <= lottery.MaxRoll, $"{lottery}: _minRoll must be at least 0, and at most _maxRoll");
        }
        else Assert.True(crystal.FixedRewards is { } rewards
            && rewards.FixedAlienRewards.Count + rewards.FixedCharacterRewards.Count + rewards.CurrencyRewards.Count > 0, $"{crystal} is empty");
    });

    [Fact]
    public void The_best_heroes_and_aliens_in_crystals_have_as_many_stars_as_the_star_row_shows()
    {
        // OfType drops the nulls of crystals that have fixed rewards instead of a lottery.
        var crystals = database.AllLootBaseList.Values.Select(static crystal => crystal.LotteryRewards).OfType<ILotteryRewards>().ToList();
        // The row is as wide as the best reward. With a higher tier in a crystal, stars would be
        // missing from it, and with a lower one, it would promise too much. Max throws if no
        // crystal has a hero.
        Assert.Equal(StarRow.MaxStars, crystals.SelectMany(static crystal => crystal.LotteryCharacterRewards).Max(static reward => reward.starTier));
        Assert.Equal(StarRow.MaxStars, crystals.SelectMany(static crystal => crystal.LotteryAlienRewards).Max(static reward => reward.starTier));
    }

    [Fact]
    public void The_databases_contain_every_menu_tab_and_the_settings_of_every_scene()
    {
        var panels = new VellNavigablePanelDatabase(world);
        // The exclamation marks only silence the compiler. A tab that is missing is null here, and
        // the comparison below then fails.
        NavigablePanelScriptable[] expectedPanels = [panels.Home!, panels.Play!, panels.Team!, panels.Shop!, panels.Options!];
        // Intersect keeps the order of AllPanels, so the tabs must be present and also follow each
        // other in this order. Further panels among them are ignored.
        Assert.Equal(expectedPanels, panels.AllPanels.Intersect(expectedPanels));
        // Looks through all content, so a panel that was put into another folder is found and
        // reported.
        Assert.All(world.Resources.LoadAll<NavigablePanelScriptable>(), panel => Assert.True(panels.AllPanels.Contains(panel), "must be in the folder ScriptableObjects/NavigablePanels"));
        var scenes = new SceneDatabase(world);
        // The order of the scenes doesn't matter here, unlike that of the tabs.
        Assert.Equivalent(new[] { scenes.Menu, scenes.Map, scenes.Battle }, scenes.AllSettings);
    }

    /// <summary>
    /// Brings together rewards that are assets of their own and those inside quick play encounters,
    /// both for the first win and for later ones. A new place that holds fixed rewards must be
    /// added here, or the two tests that use this won't see it.
    /// </summary>
    IEnumerable<IFixedRewards> AllFixedRewards() =>
    [
        .. world.Resources.LoadAll<FixedRewardsScriptable>(),
        .. world.Resources.LoadAll<QuickPlayEncounterScriptable>()
            .SelectMany(static slot => slot.firstTimeRewards.Concat(slot.continuousRewards)).Select(static reward => reward.FixedRewards),
    ];

    /// <summary>
    /// The database asks for this service when it is created. The answer is fixed, so the content
    /// is checked under the rules of a release, however the tests were built.
    /// </summary>
    internal sealed class ReleaseBuild : IReleaseBuildService
    {
        public bool IsReleaseBuild => true;
    }
}
