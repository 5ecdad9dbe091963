/*
 * Plays bouts with rules of their own, chosen by name, and checks those rules as well as the fact
 * that the listed bouts come to an end. Begin sets the bout as the next battle while the game is
 * being prepared and returns once the fight is on. The robot is still playing then, so a test that
 * wants the board for itself has to stop it. To reach a certain moment quickly, the tests set the
 * opponent's health or a meter directly and then wait for what the bout makes of it.
 */
using Kestra.Vantrel.Dialog;
using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Vell.App;
using Vell.App.Debug;
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Game.Board;
using Vell.Game.Menu;

namespace Vell.Tests.App;

public class LastBoutTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void It_gets_light_again_whether_the_player_carries_a_light_or_not(bool carries)
    {
        using var game = Begin("LastBeacon");
        var health = game.Resolve<VellCombatSystem>().RightTeamFacade.CombatTeam.TeamHealth;
        // The loss of health brings on the darkness that the next wait looks for.
        health.SetValue((int)(health.WholeValue * .69f));
        var overlay = game.Resolve<OverlayGrid>();
        game.Until(() => overlay.canvasGroup.Alpha == 1);
        game.Robot.IsPlaying = false;
        game.Step(30);
        // Health and attacks are recorded only when it is dark and the robot has stopped, so a
        // later change comes from the drag or the opponent.
        int attacks = 0, before = health.CurrentValue.Current;
        game.Resolve<VellAbilityManager>().OnAbilityUse += (side, _, _) => attacks += side == Side.Right ? 1 : 0;

        if (carries) game.Do(game.Robot.Drag([PlaceOf(1), PlaceOf(2), PlaceOf(3)]));
        // A carried light must end the darkness within a second. Without it, the darkness ends by
        // itself, for which 12 seconds are allowed.
        game.Until(() => overlay.canvasGroup.Alpha == 0, seconds: carries ? 1 : 12);
        // Checks two things at once: the opponent has lost health only if the light was carried,
        // and has not attacked in the dark in either case.
        Assert.Equal((carries, 0), (health.CurrentValue.Current < before, attacks));
        Assert.True(game.Resolve<MatchGridManager>().Get<GridBehaviour>()!.GetCell(6, 5)!.CanUserMove());
        // The opponent must attack again after the darkness, so its attacks were only held back.
        game.Until(() => attacks > 0);

        Vector2 PlaceOf(int column)
        {
            var place = game.Resolve<IGridInfo>().GetCellScreenLocation(new(column, 2), CellScreenPositionLocation.Center);
            return new(place.X, place.Y);
        }
    }

    [Fact]
    public void Every_darkness_needs_three_taps_of_its_own()
    {
        using var game = Begin("LightsOut");
        var health = game.Resolve<VellCombatSystem>().RightTeamFacade.CombatTeam.TeamHealth;
        var darkness = game.Resolve<TileDarkenManager>();
        // Both shares refer to the whole health and not to what is left: of 1000 points, about 700
        // and then about 350 remain.
        foreach (float share in new[] { .7f, .35f })
        {
            game.Robot.IsPlaying = true;
            health.SetValue((int)(health.WholeValue * share));
            game.Until(() => darkness.CachedTags.Count > 0);
            // From here on, only the test may tap tiles, since the number of taps is what matters.
            game.Robot.IsPlaying = false;
            game.Step(30);
            var board = game.Resolve<MatchGridManager>();
            // The list fixes the three tiles before the first tap. A query that is evaluated again
            // could give others once a tap has changed the tags.
            var fists = board.Object.GetAllInChildren<MatchTile>().Where(static tile => tile.HasTag(TileTags.blueCharge)).Take(3).ToList();
            fists.ForEach(static tile => tile.TapTile());
            Assert.Empty(darkness.CachedTags);
            // Leaves one tap over for the next time.
            fists[0].TapTile();
        }
    }

    [Fact]
    public void A_bud_that_is_tapped_sleeps_on_and_shows_it()
    {
        using var game = Begin("SleepyBuds");
        game.Until(() => game.Robot.DialogueBox != null);
        // The speech has to be seen first, because there is no dialogue box before it begins
        // either.
        game.Until(() => game.Robot.DialogueBox == null);
        game.Robot.IsPlaying = false;
        game.Step(90);
        var bud = game.Resolve<MatchGridManager>().Object.GetAllInChildren<MatchTile>().First(static tile => tile.animator != null);
        var dream = bud.Look!.body.Transform.Find("Dream")!.Get<SpriteRenderer>()!;
        // The dream must be invisible at first, so that its later appearance can be put down to
        // the tap.
        Assert.Equal(0, dream.Color.A);
        var place = game.Resolve<MatchCameraProvider>().TileCamera.WorldToScreen(bud.Transform.Position);
        // Pressing and lifting the finger at the same point two frames apart makes a short tap,
        // without the robot.
        game.Fingers.Down(5, new(place.X, place.Y));
        game.Step(2);
        game.Fingers.Up(5, new(place.X, place.Y));
        game.Until(() => dream.Color.A == 1, seconds: 2);
    }

    [Fact]
    public void The_light_of_a_hot_temper_is_not_seen_whole_before_it_grows()
    {
        using var game = Begin("HotTemper");
        EnragePicture? temper = null;
        game.Until(() => (temper = game.World.Scenes.Find<EnragePicture>()) != null);
        // The wait ends at the first check that finds the picture, so this is the light at its
        // beginning. At most half of its opacity may show by then.
        Assert.InRange(temper!.light.Color.A, 0, .5f);
    }

    /// <summary>Otherwise the player uses the door meanwhile, and is told to tap an empty one.</summary>
    [Fact]
    public void The_lesson_about_a_full_door_has_one_wait_and_not_two()
    {
        using var game = Begin("SecondBout");
        using var door = game.Resolve<BattleHUD>().RequestBattleHUDPieceLens(new() { disableAlienSwitchDoor = true });
        var (board, lines, prism) = (game.Resolve<IGridInfo>().GridEvents, game.Resolve<DialogQueue>(), game.Resolve<VellAbilityManager>().SwapMeter);
        // The meter must fill while tiles are still moving, as this is the one wait that the
        // lesson may have.
        game.Until(() => !board.BoardIsSettled);
        prism.SetValue(prism.WholeValue);
        game.Until(() => lines.HasPending || lines.IsVisible.Current);
        // The wait above also ends when a line is only pending. If it isn't visible at that
        // moment, the lesson is waiting a second time.
        Assert.True(lines.IsVisible.Current);
    }

    [Fact]
    public void Who_fights_the_first_bout_again_may_pause_and_change_aliens()
    {
        using var game = Begin("FirstBout", isWon: true);
        var hud = game.Resolve<BattleHUD>();
        // Neither of the two may be hidden: a single true value makes the whole expression true
        // and the test fail.
        Assert.False(hud.GetPauseHidden() || hud.GetAlienSwitchDoorHidden());
    }

    /// <summary>
    /// Whoever plays pauses, resizes the window, leaves a finger anywhere, changes aliens and beats the opponent, all at any moment, also while
    /// somebody speaks. At last he is sent home or goes by himself.
    /// </summary>
    [Theory]
    [InlineData("LightsOut")]
    [InlineData("RoundAndRound")]
    [InlineData("HotTemper")]
    [InlineData("SleepyBuds")]
    [InlineData("MarketDay")]
    [InlineData("LastBeacon")]
    public void Every_bout_ends_whatever_a_player_does_in_it(string bout)
    {
        using var game = Begin(bout);
        // The seed depends only on the name, so each run of a bout draws the same numbers and a
        // failure can be repeated.
        var random = new Random(bout.Length);
        var health = game.Resolve<VellCombatSystem>().RightTeamFacade.CombatTeam.TeamHealth;
        var (abilities, pause) = (game.Resolve<VellAbilityManager>(), game.Resolve<PausePanel>());
        bool isHeld = false, leaves = false;
        // Act runs at each check and may interfere with the battle as well as look at it. The wait
        // also ends when the battle scene is gone, as it is after the player leaves.
        game.Until(() => game.World.Scenes.Find(BattleScene.Name) is not { HasContextRun: true } battle || Act(battle), seconds: 400);

        bool Act(Scene battle)
        {
            if (battle.Find<BattleResultPanel>(includeInactive: false) != null) return true;
            if (!pause.ModalFullyClosed.Current)
            {
                // A player who has decided to leave does so from the pause screen. Otherwise each
                // check has a chance of 1 in 20 of ending the pause, so pauses differ in length.
                if (leaves) pause.ReturnToMenu();
                else if (random.Next(20) == 0) game.Press(Key.Escape);
                return false;
            }
            // Only the numbers 0 to 8 do anything, so 291 of 300 checks leave the battle alone and
            // it can go on between the disturbances.
            switch (random.Next(300))
            {
                case 0 or 1:
                    game.Press(Key.Escape);
                    // Decided anew for each pause, with a chance of 1 in 12.
                    leaves = random.Next(12) == 0;
                    break;
                case 2:
                    game.World.Screen = new(random.Next(400, 1400), random.Next(500, 1400));
                    break;
                // Covers 3, 4 and 5, since the smaller numbers are taken above. The finger is
                // pressed and lifted in turn, usually at different places.
                case < 6:
                    if (isHeld) game.Fingers.Up(5, Anywhere());
                    else game.Fingers.Down(5, Anywhere());
                    isHeld = !isHeld;
                    break;
                case 6:
                    abilities.SwapMeter.AddValue(abilities.SwapMeter.WholeValue);
                    break;
                case 7 or 8:
                    // An eighth of the whole health, not of the rest, so about eight of these are
                    // enough even without the robot's attacks.
                    health.RemoveValue(health.WholeValue / 8);
                    break;
            }
            return false;
        }

        // Reads the size at each call, so the point lies inside the window even after it has been
        // resized.
        Vector2 Anywhere() => new(random.Next((int)game.World.Screen.Width), random.Next((int)game.World.Screen.Height));
    }

    /// <summary>The fight is on, and the robot goes on with it.</summary>
    static TestGame Begin(string bout, bool isWon = false)
    {
        // The bout must be set during the preparation, before the game starts its first battle.
        var game = new TestGame(prepare: services => TrialBout.Find(World.Current.Resources, bout).SetNext(services).HasBeatenBefore = isWon);
        game.Robot.IsPlaying = true;
        game.Until(() => game.Resolve<VellCombatSystem>().CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
        return game;
    }
}
