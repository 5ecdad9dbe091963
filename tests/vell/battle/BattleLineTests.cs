/*
 * Tests the movement and attacks of the fighters on the battlefield: who strikes first and from
 * what distance, how shots hit, how aliens are swapped, and how intro figures are chosen and
 * animated. Most tests run a TestFight, start abilities or swaps, step the simulated time, and
 * then look at the fighters' state, position or missing health. Swaps and animations are routines
 * that have to be started with StartRoutine on their owner. Several tests guard against a fighter
 * that waits forever for an attack that was cut short; there the StepUntil call is itself part of
 * the check.
 */
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Battle;
using Stat = Vell.Game.Battle.VellBuffCombatStatAugmentor.Stat;

namespace Vell.Tests.Battle;

public class BattleLineTests
{
    /// <summary>
    /// With the first one the fighter runs up to its opponent and strikes, and with the second it
    /// fires a projectile from where it stands.
    /// </summary>
    const string MeleeAbility = "HeadFirst", ShotAbility = "EmberToss";

    [Theory]
    [InlineData(Side.Left)]
    [InlineData(Side.Right)]
    public void Every_ability_ends_and_leaves_both_fighters_able_to_swap_and_every_attack_does_damage(Side side)
    {
        using var fight = new TestFight();
        var (user, opponent) = (fight.Fighter(side), fight.Fighter(side.Opposite()));
        // All abilities run one after another in the same fight, so one that leaves a fighter in a
        // wrong state also affects those after it.
        foreach (var asset in fight.World.Resources.LoadAll<VellAbilityScriptable>("ScriptableObjects/Abilities"))
        {
            // Restores full health, so that the missing health below comes from this ability
            // alone.
            fight.Health(opponent.Side).SetValue(int.MaxValue);
            var ability = fight.UseAbility(side, asset.AssetName);
            bool isAttack = ability.AbilityTags.Contains(AbilityTag.Attack);
            fight.StepUntil(() => !ability.IsAlive());
            // The ability can end before the fighters are back in place and the last effects are
            // over.
            fight.RunSeconds(2);
            Assert.True(user.IsAbleToSwap && opponent.IsAbleToSwap, asset.AssetName);
            // Compares exactly, so a fighter must end up precisely at its position and not drift a
            // little with each ability.
            Assert.Equal(user.NeutralPosition, user.Transform.LocalPosition);
            // An ability without the attack tag passes whether or not it does damage. The name of
            // the asset is the message, because the loop would otherwise not show which one
            // failed.
            Assert.True(!isAttack || fight.Health(opponent.Side).MissingValue > 0, asset.AssetName);
        }
    }

    /// <summary>
    /// In a tie the left side goes first. In the second case the right side does, although its
    /// ability is used second.
    /// </summary>
    [Theory]
    [InlineData(1, Side.Left)]      // both are equally fast
    [InlineData(1.5f, Side.Right)]
    public void The_faster_fighter_strikes_first_and_both_stay_within_reach_until_both_have_struck(float speedOfEnemy, Side firstStriker)
    {
        using var fight = new TestFight();
        fight.Fighter(Side.Right).StatAugmentations.Add(new(Stat.AttackSpeed, speedOfEnemy));
        var hits = new List<(Side Striker, float Gap)>();
        // The event names the fighter that was hit, so the striker is the other side. The gap has
        // to be noted at this moment, because the fighters run back afterwards.
        fight.System.OnReceivedDamage += (hitFighter, _) =>
            hits.Add((hitFighter.OtherSide, Battlefield.GapBetween(fight.Fighter(Side.Left), fight.Fighter(Side.Right))));

        fight.UseAbility(Side.Left, MeleeAbility);
        fight.UseAbility(Side.Right, MeleeAbility);
        fight.RunSeconds(6);

        // Compares the whole list, so a third hit or a missing one fails as well as the wrong
        // order.
        Assert.Equal([firstStriker, firstStriker.Opposite()], hits.Select(hit => hit.Striker));
        // Both stop soon after they have come within reach.
        Assert.All(hits, hit => Assert.InRange(hit.Gap, Battlefield.MeleeRange - 2, Battlefield.MeleeRange));
        Assert.All(Enum.GetValues<Side>(), side => Assert.True(fight.Fighter(side).IsIdle));
    }

    [Fact]
    public void A_fighter_that_loses_during_its_attack_does_not_keep_the_opponent_waiting()
    {
        using var fight = new TestFight();
        var (player, enemy) = (fight.Fighter(Side.Left), fight.Fighter(Side.Right));
        fight.UseAbility(Side.Right, MeleeAbility);
        // At this point the enemy has begun its attack but not finished it, so defeat has to
        // release the opponent in place of the normal end of the attack.
        fight.StepUntil(() => enemy.ReadyingAttack);
        enemy.StartRoutine(enemy.Lose());
        // The loser still has health, as if it had been healed meanwhile, and stands within reach of the player's alien.
        enemy.Transform.LocalPosition = player.Transform.LocalPosition + new Vector3(5, 0, 0);
        fight.RunSeconds(1);
        // While the player's alien counts as being attacked, it doesn't move.
        Assert.False(player.BeingAttackedManager.AnyLensesExist());
    }

    [Fact]
    public void A_reflected_shot_hits_the_fighter_that_fired_it()
    {
        using var fight = new TestFight();
        // The fighter reflects for as long as this lens exists, so it has to stay open until the
        // shot has landed.
        var reflection = fight.Fighter(Side.Right).ReflectingLensManager.CreateLens();
        var ability = fight.UseAbility(Side.Left, ShotAbility);
        fight.StepUntil(() => !ability.IsAlive());
        Assert.True(fight.Health(Side.Left).MissingValue > 0);
        Assert.Equal(0, fight.Health(Side.Right).MissingValue);
        // This was the only lens, so finishing it must switch reflecting off.
        reflection.Finish();
        Assert.False(fight.Fighter(Side.Right).Reflecting.Current);
    }

    [Fact]
    public void A_shot_that_is_already_behind_its_target_after_a_change_of_aliens_still_hits()
    {
        using var fight = new TestFight();
        var shot = new SceneObject("Shot");
        shot.Add<VellProjectile>();
        var hit = new Deferred();
        // The shot belongs to the left side and would normally come from the left. It starts 9
        // units to the right of its target, so it can't reach it by flying on.
        var behindTarget = fight.Fighter(Side.Right).Transform.Position + new Vector3(9, 0, 0);
        // The deferred is resolved when the shot hits, which lets the test see the hit without
        // looking at health.
        fight.Resolve<Battlefield>().SpawnBattlefieldObject(behindTarget, Side.Left, shot, damage: 5, speed: 1, hit);
        fight.RunSeconds(.1f);
        Assert.True(hit.IsResolved());
    }

    [Fact]
    public void A_shot_hits_only_once_even_if_an_event_handler_throws()
    {
        using var fight = new TestFight { ExpectsErrors = true };
        int hits = 0;
        // The counter goes up while the message is built, so each hit counts although the handler
        // never returns normally. If the exception kept the shot from being finished, it would hit
        // again in the next steps.
        fight.System.OnReceivedDamage += (_, _) => throw new InvalidOperationException($"hit {++hits}");
        fight.UseAbility(Side.Left, ShotAbility);
        fight.RunSeconds(3);
        Assert.Equal(1, hits);
    }

    [Fact]
    public void After_several_queued_changes_only_the_alien_chosen_last_is_on_the_field()
    {
        using var fight = new TestFight(right: "rhamok orbix quillix");
        var fighters = fight.Resolve<VellCharacterBattleManager>();
        // The running ability keeps the queued changes waiting, so that both are pending at the
        // same time.
        fight.Abilities.ActivateAbility(Side.Right, 0);
        fighters.StartRoutine(fighters.ChangeActiveForSide(Side.Right, 1, queued: true));
        fighters.StartRoutine(fighters.ChangeActiveForSide(Side.Right, 2, queued: true));
        fight.RunSeconds(12);

        // Aliens that were swapped out have run off to the right, beyond their usual position.
        var onTheField = fight.Resolve<VellCharacterContainer>().Object.GetAllInChildren<VellCharacterBattleController>()
            .Where(fighter => fighter.Side == Side.Right && fighter.Transform.LocalPosition.X <= fighter.NeutralPosition.X);
        Assert.Equal([fight.Fighter(Side.Right)], onTheField);
        // Index 2 of the team, which is the change requested last.
        Assert.Equal("quillix", fight.Fighter(Side.Right).Representation.AlienBase.BaseID);
    }

    [Theory]
    [InlineData(Side.Left)]
    [InlineData(Side.Right)]
    public void A_struck_fighter_stays_visible_for_about_half_a_second_before_a_queued_change(Side side)
    {
        using var fight = new TestFight("rhamok orbix", "rhamok orbix");
        var hitFighter = fight.Fighter(side);
        fight.System.TakeDamage(side, 1, animate: false);
        var fighters = fight.Resolve<VellCharacterBattleManager>();
        // The change is requested right after the hit, with no ability running, so only the hit
        // can delay it.
        fighters.StartRoutine(fighters.ChangeActiveForSide(side, 1, queued: true));
        // The fighter must still be there after .4 seconds and be replaced after .6, which puts
        // the change between the two.
        fight.RunSeconds(.4f);
        Assert.Equal(hitFighter, fight.Fighter(side));
        fight.RunSeconds(.2f);
        Assert.NotEqual(hitFighter, fight.Fighter(side));
    }

    [Fact]
    public void The_players_next_alien_starts_where_the_old_one_stood_returns_home_and_brings_its_tiles()
    {
        using var fight = new TestFight("rhamok orbix");
        var oldFighter = fight.Fighter(Side.Left);
        float homeX = oldFighter.Transform.LocalPosition.X;
        // Moves the old fighter away from home. Otherwise starting at its place and starting at
        // home would look the same.
        oldFighter.Transform.LocalPosition += new Vector3(3, 0, 0);
        var fighters = fight.Resolve<VellCharacterBattleManager>();
        // A change that isn't queued happens within this call, so the checks below need no time to
        // pass.
        fighters.StartRoutine(fighters.ChangeActiveForSide(Side.Left, 1, queued: false));

        var newFighter = fight.Fighter(Side.Left);
        Assert.False(oldFighter.Object.IsActive);
        Assert.Equal(oldFighter.Transform.Position, newFighter.Transform.Position);
        // The system tiles are the normal kinds of tiles on the board.
        Assert.Equal(newFighter.Representation.AlienBase.AlienTiles, fight.Resolve<Game.Board.TileManager>().SystemTiles);
        // Gives the new alien time to walk back the 3 units to the old one's home.
        fight.RunSeconds(2);
        Assert.Equal(homeX, newFighter.Transform.LocalPosition.X);
    }

    [Theory]
    [InlineData(Side.Left, true)]
    [InlineData(Side.Right, true)]
    [InlineData(Side.Right, false)]     // still running towards its target
    public void An_alien_swapped_out_during_its_attack_does_not_block_later_attacks(Side side, bool isStriking)
    {
        using var fight = new TestFight("rhamok rhamok", "rhamok rhamok");
        var striker = fight.Fighter(side);
        fight.UseAbility(side, MeleeAbility);
        // Stops either during the strike or when the gap is less than one unit above the melee
        // range, which is just before the striker arrives.
        fight.StepUntil(() => isStriking ? striker.DoingAttack
            : Battlefield.GapBetween(striker, fight.Fighter(side.Opposite())) < Battlefield.MeleeRange + 1);
        Swap(1);
        fight.RunSeconds(5);
        // Brings back the alien that was swapped out, so that leftovers of its interrupted attack
        // would matter again.
        Swap(0);
        fight.RunSeconds(1);
        // If the interrupted attack still counted as going on, this one would wait for it and not
        // end.
        var counterattack = fight.UseAbility(side.Opposite(), MeleeAbility);
        fight.StepUntil(() => !counterattack.IsAlive());
        Assert.True(striker.IsIdle && fight.Fighter(side.Opposite()).IsIdle);

        void Swap(int index)
        {
            var fighters = fight.Resolve<VellCharacterBattleManager>();
            // Not queued, because a queued change would wait for the attack to end instead of
            // interrupting it.
            fighters.StartRoutine(fighters.ChangeActiveForSide(side, index, queued: false));
        }
    }

    [Fact]
    public void The_visual_objects_of_abilities_are_reused_instead_of_created_again()
    {
        using var fight = new TestFight();
        // Uses three abilities in turn, each time waiting until its objects are no longer needed,
        // and returns how many objects the container then holds.
        int UseAbilitiesAndCountObjects()
        {
            foreach (string ability in (string[])[ShotAbility, "WarmHug", "Kindle"])
            {
                var usedAbility = fight.UseAbility(Side.Left, ability);
                fight.StepUntil(() => !usedAbility.IsAlive());
                fight.RunSeconds(2);
            }
            return fight.Resolve<VellCharacterContainer>().Transform.ChildCount;
        }

        // The first round may create objects. The second must get by with them, so the count may
        // not grow.
        int objectsAfterFirstUse = UseAbilitiesAndCountObjects();
        Assert.Equal(objectsAfterFirstUse, UseAbilitiesAndCountObjects());
    }

    [Fact]
    public void An_attack_at_half_speed_still_ends()
    {
        using var fight = new TestFight();
        fight.Fighter(Side.Left).StatAugmentations.Add(new(Stat.AttackSpeed, .5f));
        var ability = fight.UseAbility(Side.Left, ShotAbility);
        // The wait is the whole check: an attack that relied on the normal speed for its timing
        // might never finish.
        fight.StepUntil(() => !ability.IsAlive());
    }

    [Fact]
    public void The_intro_or_defeat_of_a_figure_that_lacks_the_animation_ends_at_once()
    {
        using var fight = new TestFight();
        var hero = fight.Resolve<Container>().Instantiator.Create<VellCharacterIntroController.Factory>()
            .Create(new WeakAssetReference("Resources/Templates/IntroFigures/vell"));
        // The info names no intro at all, and for the defeat an animation that the figure doesn't have.
        hero.BattleArtInfo.intro = "";
        hero.BattleArtInfo.lose = "faint";
        // A routine runs up to its first wait when it is started. Since no time passes before the
        // assertion, neither routine may wait even once.
        var intro = hero.StartRoutine(hero.PlayIntro());
        var lose = hero.StartRoutine(hero.PlayLose());
        Assert.True(intro.IsDone && lose.IsDone);
    }

    [Theory]
    [InlineData("drosk", "drosk", "rival_win")]
    [InlineData("isha", "isha", "hero_win")]
    [InlineData("trundleRumpus", "vell", "hero_win")]      // has no figure of his own
    public void The_intro_shows_the_figure_of_the_teams_hero_or_Vell_if_the_hero_has_none(string heroId, string figure, string winSound)
    {
        using var fight = new TestFight();
        var hero = fight.World.Resources.LoadAll<CharacterBaseScriptable>().First(hero => hero.BaseID == heroId);
        // The figure is chosen by the hero's representation alone, so the other parts can stay
        // null.
        fight.Encounter.LeftTeam.Characters.Add(new(new()
        {
            Representation = new CharacterRepresentation(localizedName: "", localizedDescription: "", hero),
            Progress = null!,
            Stats = null!,
            EnergyReadingSource = null!,
        }, aiProfiles: null, swapLogic: null));
        // This template is used for every hero of the player. It takes the figure and the sounds of the team's hero.
        var introFigure = fight.Resolve<Container>().Instantiator.Create<VellCharacterIntroController.Factory>()
            .Create(new WeakAssetReference("Resources/Templates/IntroFigures/vell"));
        // Compares references: loading the same path again yields the same object, so this shows
        // which figure's data is in use.
        Assert.Same(fight.World.Resources.Load<SkeletonData>("fighters/" + figure), introFigure.SkeletalAnimation.Data);
        Assert.Equal("audio/effects/" + winSound, introFigure.BattleArtInfo.WinClip!.Name);
        // The figure has to notice the end of its animation, or the intro would never end.
        var intro = introFigure.StartRoutine(introFigure.PlayIntro());
        fight.StepUntil(() => intro.IsDone);
    }

    [Theory]
    [InlineData("rhamok")]
    [InlineData("glintail")]
    public void A_broad_fighter_stays_completely_inside_the_screen(string alien)
    {
        using var fight = new TestFight(alien, alien);
        // The canvas is measured in pixels and the fighters in world units. The middle of the
        // screen is at x = 0, so the edges are half a width to either side.
        float edge = BattleLine.FromPixels(ScreenInfo.CanvasWidth) / 2;
        // Takes eight samples over 2.4 seconds, because the bounds change with the pose of the
        // animation.
        for (int i = 0; i < 8; i++)
        {
            fight.RunSeconds(.3f);
            // Only the outer edge matters for each side: the left one for the player's alien, the
            // right one for the enemy.
            Assert.True(fight.Fighter(Side.Left).SkeletalAnimation.Bounds.Min.X > -edge);
            Assert.True(fight.Fighter(Side.Right).SkeletalAnimation.Bounds.Max.X < edge);
        }
    }

    [Fact]
    public void Every_fighter_has_the_animations_that_its_art_info_names()
    {
        using var world = new World();
        foreach (var figure in world.Resources.LoadAll<Template>("Templates/Fighters"))
        {
            var (info, data) = (figure.Get<BattleArtInfo>()!, figure.Get<SkeletonAnimation>()!.Data!);
            // Collects the names for each category of animation. An empty name means that the
            // figure has no such animation, which is allowed here.
            var animationNames = Enum.GetValues<CharacterAnimationCategory>().SelectMany(category => info.GetAnimation(category, index: 0)).Where(name => name.Length > 0);
            Assert.All(animationNames, name => Assert.True(data.Has(name), $"{figure.Name}: {name}"));
            // Idle, running forward and intro can't be left out, so their lists need at least one
            // entry.
            Assert.True(info.AnimationNameIdle.Count > 0 && info.AnimationNameRushForward.Count > 0 && info.AnimationNameIntro.Count > 0);
        }
    }
}
