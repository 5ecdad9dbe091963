/*
 * Checks boosts, scripted actions and alien swaps in a running fight. The boost tests add a hero
 * to the encounter before the fight starts and compare its effects with the numbers in the boost
 * descriptions. The other tests create script components through the fight's Instantiator, set
 * their fields and dispatch them by hand, or start swap routines of the battle manager. Queued
 * swaps wait for their moment while scripted ones go ahead, and several tests mix the two to check
 * which alien and which abilities end up active.
 */
using Vell.Framework.Presentation;
using Vell.Game.Battle;
using Vell.Game.WorldMap;
using Vell.Tests.Model;

namespace Vell.Tests.Battle;

public class ScriptingTests
{
    /// <summary>
    /// All three boosts of the hero have the given level. Healing grows by 80 per level, while the
    /// extra tiles are counted over twelve matches because lower levels do not add one to every
    /// match: level 1 adds 2 in twelve, level 5 adds 12.
    /// </summary>
    [Theory]
    [InlineData(0, "0 0 0", 0, 0)]    // not learnt
    [InlineData(1, "1 1 0", 2, 80)]
    [InlineData(2, "2 1 1", 3, 160)]
    [InlineData(3, "2 2 1", 4, 240)]
    [InlineData(4, "3 2 2", 6, 320)]
    [InlineData(5, "3 3 3", 12, 400)]
    public void Each_level_of_Vells_boosts_charges_more_adds_more_tiles_and_heals_more(
        int level, string expectedCharges, int extraTilesInTwelveMatches, int healedAmount)
    {
        using var fight = new TestFight(prepare: encounter => AddHero(encounter, "Vell", level));

        Assert.Equal(expectedCharges, string.Join(' ', fight.Abilities.AbilityMeters.Select(meter => meter.CurrentValue.Current)));
        var swapMeter = fight.Abilities.SwapMeter;
        int extraTiles = 0;
        for (int match = 0; match < 12; match++)
        {
            // Starts each match from zero, so that the value minus the 3 matched tiles is what the
            // boost added to this match.
            swapMeter.SetValue(0);
            fight.Board.Match(fight.Tile("TileRelic"), 3);
            extraTiles += swapMeter.CurrentValue.Current - 3;
        }
        Assert.Equal(extraTilesInTwelveMatches, extraTiles);

        // The boost heals only once, as soon as there is something to heal.
        int reducedHealth = fight.Health(Side.Left).WholeValue / 3;
        // The first round expects the healing. The second lowers the health again and expects
        // nothing, because the boost is used up.
        foreach (int expectedHealing in (int[])[healedAmount, 0])
        {
            fight.Health(Side.Left).SetValue(reducedHealth);
            fight.RunSeconds(.1f);
            Assert.Equal(reducedHealth + expectedHealing, fight.Health(Side.Left).CurrentValue.Current);
        }

        // The description of the first boost names the sum of the charges, that of the second one the healed amount.
        if (level == 0) return;
        // For example, level 2 charges 2 + 1 + 1, so the description must say 4.
        Assert.Equal($"{expectedCharges.Split(' ').Sum(int.Parse)}", GetDescribedNumber(fight, slot: 0));
        Assert.Equal($"{healedAmount}", GetDescribedNumber(fight, slot: 1));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    public void Umbras_first_boost_does_exactly_the_damage_that_its_description_names(int level)
    {
        using var fight = new TestFight(prepare: encounter => AddHero(encounter, "Umbra", level), waitsForFight: false);
        // Stops at the first damage, before other hits could add to it. This is why the fight is
        // watched from its start.
        fight.StepUntil(() => fight.Health(Side.Right).MissingValue > 0);
        Assert.Equal($"{fight.Health(Side.Right).MissingValue}", GetDescribedNumber(fight, slot: 0));
    }

    /// <summary>
    /// Must run while the encounter is being prepared, before the fight is built from it. The
    /// hero's name completes the path of its resource, so it has to match an existing character.
    /// </summary>
    static void AddHero(MutableEncounterInstance encounter, string name, int boostLevel)
    {
        var resources = World.Current.Resources;
        var heroes = new CharacterInstanceRecipe.FactoryFromBase(new(resources.Load<GameConstantsScriptable>("GameConstants")), TestTexts.CreateHelper());
        var hero = resources.Load<CharacterBaseScriptable>("ScriptableObjects/BaseCharacter/Production/Character" + name);
        encounter.LeftTeam.Characters.Add(
            new(heroes.Create(hero, starTier: 5, level: 1, [boostLevel, boostLevel, boostLevel]), aiProfiles: null, swapLogic: null));
    }

    /// <summary>Returns the number in the description of the hero's boost.</summary>
    static string GetDescribedNumber(TestFight fight, int slot)
    {
        // Takes the first character of the left team, so the hero must be the first one that was
        // added.
        var hero = fight.Encounter.LeftTeam.Characters[0].CharacterRecipe;
        var boost = hero.Representation.CharacterBase.LaunchOptionEquipments[slot];
        // A description that consists of nothing but the placeholder for the number.
        var texts = TestTexts.CreateHelper((boost.LocalizedDescriptionID, $"[#p/{boost.Properties[0].Id}]"));
        // Since the description text is just the placeholder of the boost's first property, the
        // result is the bare number and can be compared directly.
        return new BoostDescriptionService(fight.World.Resources.Load<GameConstantsScriptable>("GameConstants"), texts)
            .DescribeBoost(hero.Representation, hero.Progress, slot).LocalizedDescription;
    }

    [Fact]
    public void Scripted_damage_and_healing_apply_only_to_the_chosen_team()
    {
        // Scripted damage ignores the types of the aliens. In a fight, Tide (voltusk) would weaken a hit by Ember (rhamok).
        using var fight = new TestFight("rhamok", "voltusk");
        RunAction<OnActionTakeDamage>(action => (action.teamType, action.amount) = (TeamType.AI, 30));
        // The untouched team is checked too, because an action that ignored its team would
        // otherwise go unnoticed.
        Assert.Equal(0, fight.Health(Side.Left).MissingValue);
        Assert.Equal(30, fight.Health(Side.Right).MissingValue);
        RunAction<OnActionHealAmount>(action => (action.teamType, action.amount) = (TeamType.AI, 10));
        Assert.Equal(20, fight.Health(Side.Right).MissingValue);

        // The next hit by the player takes a quarter of the enemy's full health, whatever its normal damage.
        RunAction<OnActionSetNextDamageAmount>(action => action.side = Side.Left);
        fight.System.TakeDamage(Side.Right, 1, animate: false);
        // The 20 points from before are still missing. The quarter is rounded up: a full health of
        // 402 would give 100.5 and thus 101.
        Assert.Equal(20 + (int)Math.Ceiling(fight.Health(Side.Right).WholeValue / 4.0), fight.Health(Side.Right).MissingValue);

        RunAction<OnActionDepleteHealth>(action => action.teamType = TeamType.Player);
        Assert.Equal(0, fight.Health(Side.Left).CurrentValue.Current);

        void RunAction<T>(Action<T> prepare) where T : Component, IActionResponder
        {
            // The fields must be set between creation and dispatch, because DispatchEvent carries
            // the action out with them.
            var action = fight.Resolve<Instantiator>().Create<T>();
            prepare(action);
            action.DispatchEvent(extras: null);
        }
    }

    [Fact]
    public void A_script_can_swap_an_alien_in_the_middle_of_its_ability()
    {
        using var fight = new TestFight("rhamok bolgrum");
        fight.Abilities.ActivateAbility(Side.Left, 0);
        // Gets the ability under way, so that the swap interrupts it.
        fight.RunSeconds(.1f);
        SwapTo(fight, 1);
        // Being able to swap again shows that the interrupted ability has not left the side
        // blocked.
        fight.StepUntil(() => fight.Fighter(Side.Left).IsAbleToSwap);

        Assert.Equal("bolgrum", fight.Fighter(Side.Left).Representation.AlienBase.BaseID);
    }

    [Fact]
    public void An_alien_swapped_out_while_the_opponent_strikes_back_does_not_block_further_swaps()
    {
        using var fight = new TestFight("rhamok bolgrum");
        // Remembers the alien itself, because Fighter returns another one after the swap.
        var striker = fight.Fighter(Side.Left);
        fight.Abilities.ActivateAbility(Side.Left, 1);
        fight.UseAbility(Side.Right, "HeadFirst");
        // Waits for the moment when the striker has finished and its hit has landed, while the
        // opponent's own ability is still to come or in progress.
        fight.StepUntil(() => fight.Health(Side.Right).MissingValue > 0 && !striker.DoingAttack);
        SwapTo(fight, 1);
        // Reaching this state is the whole check, so no assertion follows.
        fight.StepUntil(() => fight.Fighter(Side.Left).IsAbleToSwap);
    }

    [Fact]
    public void The_player_of_a_hurt_team_can_still_choose_which_alien_begins()
    {
        using var fight = new TestFight("rhamok bolgrum", waitsForFight: false);
        // Keeps the fight before the selection, so that the hit and the choice both fall into that
        // phase.
        using var holdLens = fight.System.CombatPhaseManager.RequestHoldPhaseLens();
        fight.StepUntil(() => fight.Phase == VellCombatPhase.PreAlienSelection);
        fight.System.TakeDamage(Side.Left, 20, animate: false);
        var fighters = fight.Resolve<VellCharacterBattleManager>();
        fighters.StartRoutine(fighters.ChangeActiveForSide(Side.Left, 1, queued: true));
        fight.StepUntil(() => fighters.LeftIndex == 1);
    }

    [Fact]
    public void An_enemy_hurt_before_it_enters_still_starts_with_its_first_alien()
    {
        using var fight = new TestFight("rhamok", "rhamok bolgrum", waitsForFight: false);
        var fighters = fight.Resolve<VellCharacterBattleManager>();
        var enteredAliens = new List<int>();
        // Subscribed before time runs, so that the first entrance is recorded too.
        fighters.OnCharacterSwitch += (side, _) =>
        {
            if (side == Side.Right) enteredAliens.Add(fighters.RightIndex);
        };
        // Queues a swap during the intro, as a hit at this time does.
        fight.System.CombatPhaseManager.EncounterInfo.OnValueChanged += () =>
        {
            if (fight.Phase == VellCombatPhase.Intro) fighters.StartRoutine(fighters.ChangeActiveForSide(Side.Right, 1, queued: true));
        };
        fight.StepUntil(() => fighters.RightIndex == 1);
        // The queued alien may enter only after the first one has, although its swap was requested
        // during the intro.
        Assert.Equal([0, 1], enteredAliens);
    }

    [Fact]
    public void A_queued_alien_still_brings_its_own_abilities_after_a_scripted_swap()
    {
        using var fight = new TestFight("rhamok bolgrum orbix");
        var fighters = fight.Resolve<VellCharacterBattleManager>();
        // A running ability keeps the queued swap waiting, which gives the script time to go
        // first.
        fight.Abilities.ActivateAbility(Side.Left, 0);
        // When the player chooses an alien, its abilities are set up at once, while the alien itself still waits to enter.
        fight.Abilities.SetupAbilitiesForSide(Side.Left, 1);
        fighters.StartRoutine(fighters.ChangeActiveForSide(Side.Left, 1, queued: true));
        fight.RunSeconds(.1f);
        SwapTo(fight, 2);
        fight.StepUntil(() => fighters.LeftIndex == 1);
        // The scripted swap to alien 2 came in between, so the abilities must have returned to
        // those of alien 1 when it entered.
        Assert.Equal(1, fight.Abilities.LeftIndex.Current);

        // A queued swap does nothing if a script has already brought in the same alien.
        int entranceCount = 0;
        fighters.OnCharacterSwitch += (_, _) => entranceCount++;
        fight.Abilities.ActivateAbility(Side.Left, 0);
        fighters.StartRoutine(fighters.ChangeActiveForSide(Side.Left, 2, queued: true));
        SwapTo(fight, 2);
        fight.RunSeconds(5);
        // Counts the scripted entrance alone. The queued swap finds alien 2 already active and
        // must not bring it in again.
        Assert.Equal(1, entranceCount);
    }

    [Fact]
    public void A_dispatcher_fires_once_each_time_its_alien_enters_the_fight()
    {
        using var fight = new TestFight("rhamok bolgrum", waitsForFight: false);
        var enteredAliens = new List<int>();
        for (int i = 0; i < 2; i++)
        {
            // The handler captures this copy. The loop variable is shared by all rounds and would
            // be 2 by the time a handler runs.
            int alien = i;
            var dispatcher = fight.Resolve<Instantiator>().Create<FighterEntersDispatcher>();
            (dispatcher.side, dispatcher.alienIndex) = (Side.Left, alien);
            dispatcher.OnDispatch += () => enteredAliens.Add(alien);
        }
        fight.StepUntil(() => fight.Phase == VellCombatPhase.Combat);
        SwapTo(fight, 1);
        SwapTo(fight, 0);
        fight.RunSeconds(.1f);
        // The first 0 is the entrance at the start of the fight, and the other two come from the
        // swaps.
        Assert.Equal([0, 1, 0], enteredAliens);
    }

    [Fact]
    public void Tiles_with_an_invalid_tag_do_no_damage_while_the_rule_is_enabled()
    {
        using var fight = new TestFight();
        var config = fight.Resolve<Instantiator>().Create<TileInvalidConfig>();
        config.invalidTags = [TileTags.alienType];
        // Lets the new component become active. The later changes of Enabled are checked without
        // any time in between, so they must work at once.
        fight.RunSeconds(.1f);
        Assert.Equal(0, MatchTypeTilesAndGetDamage());
        config.Enabled = false;
        Assert.NotEqual(0, MatchTypeTilesAndGetDamage());
        config.Enabled = true;
        Assert.Equal(0, MatchTypeTilesAndGetDamage());

        int MatchTypeTilesAndGetDamage()
        {
            // Compares before and after, so damage from earlier matches does not count.
            int healthBefore = fight.Health(Side.Right).CurrentValue.Current;
            fight.Board.Match(fight.Tile("TileTypeEmber"), 3);
            return healthBefore - fight.Health(Side.Right).CurrentValue.Current;
        }
    }

    /// <summary>
    /// Swaps through a script action, which does not wait in the queue. The side is left at its
    /// default, and the tests look for the result on the left.
    /// </summary>
    static void SwapTo(TestFight fight, int index)
    {
        var action = fight.Resolve<Instantiator>().Create<OnActionSwapAlien>();
        action.alienIndex = index;
        action.DispatchEvent(extras: null);
    }
}
