/*
 * Plays whole battles in the windowless game and checks what a player would see and what the
 * services report. Each test builds its own TestGame, which returns once the battle scene is
 * active, and then takes the services it needs from that scene. The game's time moves only when a
 * test runs frames of 1/30 second through Step or Until, so a check between two such calls sees a
 * frozen state. The robot plays while IsPlaying is true, and tests switch it off where its touches
 * would disturb them. Disposing the game at the end of a test also fails it if an error was
 * logged.
 */
using Kestra.Vantrel;
using Vell.App;
using Vell.Framework.Localization;
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Game.Board;
using Vell.Game.Menu;
using Vell.Game.Services;
using Vell.Game.WorldMap;

namespace Vell.Tests.App;

public class WholeBattleTests
{
    [Fact]
    public void The_robot_can_play_by_touch_from_the_start_through_a_won_battle_into_the_next()
    {
        using var game = new TestGame();
        // Kept from the start, because Resolve looks up the battle scene again on each call and
        // would return the next battle's encounter after the change of scene.
        var firstEncounter = game.Resolve<IEncounterInstance>();
        bool hasEnded = false;
        game.Robot.PlayBattles(battles: 1, () => hasEnded = true);
        var combatSystem = game.Resolve<VellCombatSystem>();
        game.Until(() => combatSystem.CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
        var health = combatSystem.RightTeamFacade.CombatTeam.TeamHealth;
        float healthBefore = health.CurrentValue.Current;
        // Health is read anew after each frame, so this ends with the first damage that the robot
        // causes by its own play.
        game.Until(() => health.CurrentValue.Current < healthBefore);
        // The robot can do damage. One big blow then saves the rest of the fight.
        combatSystem.TakeDamage(Side.Right, (int)health.CurrentValue.Current, animate: true);

        game.Until(() => hasEnded);
        Assert.Equal(EncounterOutcome.win, firstEncounter.CompletionPromise.Result.Outcome);
        // The name is checked first, because Resolve fails while no battle scene is loaded. Both
        // battles have the same scene name, so only the different encounter shows that the next
        // one has begun.
        game.Until(() => game.World.Scenes.Active?.Name == BattleScene.Name && game.Resolve<IEncounterInstance>() != firstEncounter);
    }

    [Fact]
    public void Matches_do_damage_at_once_but_the_health_bar_drops_when_their_sparks_arrive()
    {
        using var game = new TestGame();
        game.Robot.IsPlaying = true;
        var combatSystem = game.Resolve<VellCombatSystem>();
        // The condition is checked before each frame, so the test stops at the first frame in
        // which a blow is under way. The real health must by then be lower than the displayed one.
        game.Until(() => combatSystem.IsBlowUnderWayTo(Side.Right));
        // Holds the observable value and not a number, so that Current gives the latest health in
        // both comparisons.
        var health = combatSystem.RightTeamFacade.CombatTeam.TeamHealth.PercentageValue;
        Assert.True(health.Current < combatSystem.GetDisplayedHealth(Side.Right));

        float startTime = game.World.Time.Now;
        // The sparks may take .15 to .6 seconds, which is about 5 to 18 frames.
        game.Until(() => !combatSystem.IsBlowUnderWayTo(Side.Right));
        // In seconds.
        Assert.InRange(game.World.Time.Now - startTime, .15f, .6f);
        Assert.Equal(health.Current, combatSystem.GetDisplayedHealth(Side.Right));
    }

    /// <summary>
    /// Plays two separate games with the default seed, one after the other, and compares their
    /// results value by value.
    /// </summary>
    [Fact]
    public void The_same_seed_gives_the_same_game()
    {
        Assert.Equal(Play(), Play());

        // Returns values that differ after 40 seconds as soon as anything has happened in another way.
        static (DateTime, int, int, int, float) Play()
        {
            using var game = new TestGame();
            game.Robot.IsPlaying = true;
            game.Step(30 * 40);
            var combatSystem = game.Resolve<VellCombatSystem>();
            int leftHealth = combatSystem.LeftTeamFacade.CombatTeam.TeamHealth.CurrentValue.Current, rightHealth = combatSystem.RightTeamFacade.CombatTeam.TeamHealth.CurrentValue.Current;
            // The random number is drawn last. It depends on how often the generator was used
            // before, so it can reveal a difference even when time and health agree.
            return (game.World.Time.UtcNow, game.World.Time.FrameCount, leftHealth, rightHealth, game.World.Random.Range(0f, 1));
        }
    }

    [Fact]
    public void A_defeat_shows_the_name_of_the_winner_and_a_different_tip_than_the_last_defeat()
    {
        using var game = new TestGame();
        // The player has already lost once. The first defeat is followed by words of comfort, and the second one by the first tip.
        game.Resolve<PreferenceManager>().Defeats = 1;
        game.Robot.IsPlaying = true;
        var combatSystem = game.Resolve<VellCombatSystem>();
        game.Until(() => combatSystem.CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
        // The player is on the left, so this is a defeat. The blow is credited to the right side
        // and takes far more than the health of any side.
        game.Beat(Side.Left);

        BattleResultPanel? panel = null;
        // The condition also stores the panel it finds. A missing panel doesn't match the pattern,
        // so the wait goes on until one exists and is waiting.
        game.Until(() => (panel = game.World.Scenes.Find<BattleResultPanel>(includeInactive: false)) is { IsWaiting: true });
        Assert.False(panel!.IsVictory);
        var opponent = game.Resolve<IEncounterInstance>().RightTeam.Characters[0].CharacterRecipe.Representation;
        Assert.Equal(opponent.LocalizedName, game.World.Scenes.Find<VersusPlates>()!.winnerName.Text);
        // With one earlier defeat, the tip at index 0 is due. This defeat raises the count to 2,
        // which is read below through a new PreferenceManager, so that it must come from the save
        // and not from the memory of the first manager.
        string firstTip = game.Resolve<LocalizationHelper>().GetLocalizedString(game.Resolve<GameConstantsScriptable>().LocalizedTips.LocalizedIDs[0], "menu");
        Assert.Equal(firstTip, panel.DefeatInfo.tip!.text.Text);
        // The next start of the game goes on with the tip after that.
        Assert.Equal(2, new PreferenceManager(game.Resolve<VellSaveManager>()).Defeats);
    }

    [Fact]
    public void A_tap_skips_the_heros_pose_after_the_fight_and_shows_the_result()
    {
        using var game = new TestGame();
        game.Robot.IsPlaying = true;
        game.Until(() => game.Resolve<VellCombatSystem>().CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
        game.Beat(Side.Right);
        // The hero in human form, who also returns after the fight.
        game.Until(() => game.World.Scenes.Find<VellCharacterIntroController>(includeInactive: false) != null);
        // From here on the robot doesn't touch the screen, so only the test's own finger can skip
        // the pose.
        game.Robot.IsPlaying = false;
        game.Step(10);
        game.Fingers.Down(new(300, 300));
        // One second is 30 frames. The usual limit of 120 seconds would also accept a result that
        // appears without the tap.
        game.Until(() => game.World.Scenes.Find<BattleResultPanel>(includeInactive: false) != null, seconds: 1);
    }

    /// <summary>
    /// Has no assertion of its own. It fails if creating a service throws, or if an error is logged
    /// by the time the game is disposed.
    /// </summary>
    [Fact]
    public void Every_singleton_service_of_a_battle_can_be_created()
    {
        using var game = new TestGame();
        foreach (var scene in game.World.Scenes.Loaded) scene.Container.CreateSingles();
    }

    [Fact]
    public void A_finished_battle_is_freed_from_memory_when_the_next_one_begins()
    {
        using var game = new TestGame();
        game.Robot.IsPlaying = true;
        var firstBattle = WinBattle();
        // Compares with the target of the weak reference without storing it. If the old scene has
        // already been collected, the target is null, which differs from the new scene too.
        game.Until(() => game.World.Scenes.Active is { Name: BattleScene.Name } next && next != firstBattle.Target);
        game.Robot.IsPlaying = false;
        // The game clears up its memory only once the fighters of the new battle exist.
        game.Step(8);
        // Without a forced collection, the old battle could still be in memory merely because the
        // collector hasn't run yet.
        GC.Collect();
        Assert.False(firstBattle.IsAlive);

        // Returns a weak reference to the battle. A method of its own, so that no local variable keeps the battle alive.
        WeakReference WinBattle()
        {
            var combatSystem = game.Resolve<VellCombatSystem>();
            game.Until(() => combatSystem.CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
            game.Beat(Side.Right);
            // No frame has run since the blow, so the active scene is still the battle that was
            // just won.
            return new(game.World.Scenes.Active);
        }
    }

    [Fact]
    public void Leaving_a_sparring_battle_from_the_pause_screen_starts_the_next_one()
    {
        using var game = new TestGame();
        var firstEncounter = game.Resolve<IEncounterInstance>();
        game.Resolve<PausePanel>().OpenModal();
        // Step counts frames, so this second passes even while the pause holds the game's clock.
        game.Step(30);
        game.Resolve<PausePanel>().ReturnToMenu();
        game.Until(() => game.World.Scenes.Active?.Name == BattleScene.Name && game.Resolve<IEncounterInstance>() != firstEncounter);
        // The pause is over.
        Assert.Equal(1, game.World.Time.Scale);
    }

    [Fact]
    public void A_script_can_skip_the_alien_selection_and_a_single_alien_has_no_swap_door()
    {
        using var game = new TestGame();
        // Has to be requested before the selection phase begins, as the check below expects that
        // no panel has appeared by then.
        game.Resolve<AlienSelectionPanel.Pool>().RequestSkipLens();
        var phases = game.Resolve<VellCombatSystem>().CombatPhaseManager;
        game.Robot.IsPlaying = true;
        game.Until(() => phases.EncounterInfo.Current.Phase == VellCombatPhase.AlienSelection);
        game.Robot.IsPlaying = false;
        Assert.Null(game.World.Scenes.Find<AlienSelectionPanel>(includeInactive: false));
        // Leaves only the first of three aliens.
        game.Resolve<IEncounterInstance>().LeftTeam.Aliens.RemoveRange(1, 2);
        // The robot is off, so the phase must end without anyone choosing an alien.
        game.Until(() => phases.EncounterInfo.Current.Phase == VellCombatPhase.Combat);

        var hud = game.Resolve<BattleHUD>();
        Assert.Equal(0, game.Resolve<VellCharacterBattleManager>().LeftIndex);
        Assert.True(hud.GetAlienSwitchDoorHidden());
        // The first ability is still visible, which shows that the door is hidden by itself and
        // not along with the whole HUD.
        Assert.False(hud.GetAbilityHidden(0));
    }

    /// <summary>
    /// The expected cells are listed column by column, in the order in which GetBrightCells returns
    /// them. The corner (40, 40) counts as the board's last cell (6, 5), so the rectangle from (5,
    /// 4) has four cells.
    /// </summary>
    [Fact]
    public void The_dark_overlay_leaves_out_the_cells_of_every_lens()
    {
        using var game = new TestGame();
        var overlay = game.Resolve<OverlayGrid>();
        // Each lens requests the darkness with a bright rectangle, given by two corners.
        var lens = overlay.RequestLens(new(2, 3), new(2, 3));
        Assert.Equal([(2, 3)], GetBrightCells());
        // The request ends with this statement, so the next one is combined only with the first
        // lens.
        using (overlay.RequestLens(new(0, 0), new(1, 1)))
            Assert.Equal([(0, 0), (0, 1), (1, 0), (1, 1), (2, 3)], GetBrightCells());
        // The second corner lies outside of the board, which has 7 columns and 6 rows.
        using (overlay.RequestLens(new(5, 4), new(40, 40)))
            Assert.Equal([(2, 3), (5, 4), (5, 5), (6, 4), (6, 5)], GetBrightCells());
        lens.Finish();
        Assert.Equal(0, overlay.canvasGroup.Alpha);

        // Returns the column and row of each cell that isn't darkened.
        IEnumerable<(int, int)> GetBrightCells()
        {
            // The overlay's pieces are ordered column by column.
            var pieces = overlay.Object.GetAllInChildren<OverlayGridSingleCell>(includeInactive: true).Where(static piece => piece.IsAlive()).ToList();
            int height = game.Resolve<IGridInfo>().GridHeight;
            // The index must be taken before the filter, as it encodes the cell. With 6 rows,
            // index 15 is column 15 / 6 = 2 and row 15 % 6 = 3.
            return pieces.Select((piece, i) => (piece, i)).Where(static entry => entry.piece.canvasGroup.Alpha == 0).Select(entry => (entry.i / height, entry.i % height));
        }
    }

    [Fact]
    public void The_overlay_and_the_pointing_finger_follow_the_board_when_the_window_is_resized()
    {
        using var game = new TestGame();
        var board = game.Resolve<IGridInfo>();
        using var lens = game.Resolve<OverlayGrid>().RequestLens(new(1, 1), new(1, 1));
        var finger = game.Resolve<Instantiator>().Create<GridPointyFingerConfig>();
        finger.PointyFingerGridCoords.Add(new(1, 1));
        // Lets the overlay and the finger take their places at the old size first, so that the new
        // size really has to move them.
        game.Step(2);
        game.World.Screen = new(700, 1101);
        game.Step(3);

        // The first piece belongs to column 0 and row 0, so it is compared with that cell,
        // although the lens is on another one.
        var piece = game.Resolve<OverlayGrid>().Object.GetAllInChildren<OverlayGridSingleCell>()[0];
        var piecePosition = game.Resolve<UICamera>().Camera.WorldToScreen(piece.Transform.Position);
        var cellPosition = board.GetCellScreenLocation(new(0, 0), CellScreenPositionLocation.Center);
        Assert.True(Vector2.Distance(new(piecePosition.X, piecePosition.Y), new(cellPosition.X, cellPosition.Y)) < 1, $"{piecePosition} is not {cellPosition}");
        var fingers = game.World.Scenes.Loaded.SelectMany(static scene => scene.Roots).SelectMany(static root => root.GetAllInChildren<PointyFinger>());
        // Hands that have already ended don't count, even if they are in the right place.
        Assert.Contains(fingers, hand => hand.EndPromise.IsPending() && hand.ScreenCoordinates[0] == board.GetCellScreenLocation(new(1, 1), CellScreenPositionLocation.Center));
    }

    [Fact]
    public void Sparks_do_not_fly_from_tiles_whose_tag_is_invalid()
    {
        using var game = new TestGame();
        game.Robot.IsPlaying = true;
        game.Until(() => game.Resolve<VellCombatSystem>().CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
        // Returns where the sparks of a tile fly, or null if there are none.
        var getGoal = game.Resolve<SparkFlights>().GetGoal!;
        // The tag count is checked first because the first tag is used below. The tile must have a
        // goal now, so that the null afterwards can only come from the request.
        var tile = game.Resolve<MatchGridManager>().Object.GetAllInChildren<MatchTile>().First(tile => tile.TileTags.Count > 0 && getGoal(tile) != null);

        // Matches of tiles with an invalid tag do nothing.
        game.Resolve<VellCombatSystem>().RequestInvalidTileTag(tile.TileTags[0]);
        Assert.Null(getGoal(tile));
    }

    /// <summary>
    /// The numbers are the screen's width and height and the pixels covered above and below. In the
    /// last case the screen itself covers nothing, and 59 and 46 are what the simulated area must
    /// produce.
    /// </summary>
    [Theory]
    [InlineData(562, 1218, 90, 40)]
    [InlineData(562, 1218, 0, 0)]
    [InlineData(562, 900, 0, 30)]
    // The safe area that this option simulates.
    [InlineData(562, 1101, 59, 46, SafeAreaActivenessConfig.Portrait)]
    public void The_HUD_and_the_board_stay_aligned_inside_the_safe_area_of_the_screen(
        int width, int height, int coveredAbove, int coveredBelow, SafeAreaActivenessConfig? simulatedSafeArea = null)
    {
        using var game = new TestGame(launch: launch => launch.SafeAreaActivenessConfig = simulatedSafeArea);
        game.World.Screen = simulatedSafeArea == null ? new(width, height) { CoveredAbove = coveredAbove, CoveredBelow = coveredBelow } : new(width, height);
        game.Step(2);

        var hud = game.Resolve<BattleHUD>();
        var shutter = (UIRect)hud.Transform.Find("Content/TileDoor")!;
        var camera = game.Resolve<UICamera>().Camera;
        var (shutterBottom, shutterTop) = (camera.WorldToScreen(shutter.ToWorld(new(shutter.Rect.Min, 0))), camera.WorldToScreen(shutter.ToWorld(new(shutter.Rect.Max, 0))));
        var board = game.Resolve<IGridInfo>();
        // Screen positions grow upwards and row 0 is the lowest, so the board reaches from the
        // bottom of row 0 to the top of the last row.
        float firstRowY = board.GetCellScreenLocation(new(0, 0), CellScreenPositionLocation.BottomLeft).Y;
        float lastRowY = board.GetCellScreenLocation(new(0, board.GridHeight - 1), CellScreenPositionLocation.TopLeft).Y;
        // The shutter covers the whole board and nothing beyond the safe area. The health bar is above it.
        Assert.InRange(shutterBottom.Y, coveredBelow, firstRowY);
        Assert.InRange(shutterTop.Y, lastRowY, height);
        var health = (UIRect)hud.Transform.Find("Content/Top/Player")!;
        // In the first case, the top of the health bar may be at most at 1218 - 90 = 1128.
        Assert.InRange(camera.WorldToScreen(health.ToWorld(new(health.Rect.Max, 0))).Y, shutterTop.Y, height - coveredAbove);
    }

    [Fact]
    public void The_fight_fills_the_screen_above_the_board_and_the_HUD_slides_out_on_request()
    {
        using var game = new TestGame();
        var backing = game.Resolve<TileBackingUI>();
        var viewport = game.Resolve<MatchCameraProvider>().CombatCamera.Viewport;
        Assert.Equal(1, viewport.Top);
        // The fight takes 985 of the 2202 units of the screen's height.
        Assert.Equal(985 / 2202f, viewport.Height, .01f);

        var health = (UIRect)game.Resolve<BattleHUD>().Transform.Find("Content/Top/Player")!;
        float initialY = health.Position.Y;
        using (backing.RequestHideHUD(HUDHideMode.HidingGrid))
        {
            // The inner request ends with this statement, but no frame runs before the checks
            // below, so they still see the HUD fully hidden. The next 60 frames bring its top
            // back.
            using (backing.RequestHideHUD(HUDHideMode.HidingAll)) game.Step(60);
            Assert.Equal((1, 1), (backing.HideTop.Current, backing.HideBottom.Current));
            // The health bar is above the upper edge of the screen.
            Assert.True(game.Resolve<UICamera>().Camera.WorldToScreen(health.ToWorld(new(health.Rect.Min, 0))).Y > game.World.Screen.Height);
            game.Step(60);
            // The remaining request hides only the board, which takes a little more than half of the way.
            Assert.Equal(0, backing.HideTop.Current);
            Assert.Equal(.575f, backing.HideBottom.Current);
            Assert.Equal(initialY, health.Position.Y);
        }
    }

    [Fact]
    public void The_battlefield_with_the_highest_priority_is_shown_until_it_is_released()
    {
        using var game = new TestGame();
        var manager = game.Resolve<EnvironmentManager>();
        var environment = game.World.Resources.Load<EnvironmentScriptable>("ScriptableObjects/Environments/FrostFair");
        // An environment is a battlefield, with its stadium.
        var lowPriority = manager.AddEnvironment(environment, priority: 1);
        var highPriority = manager.AddEnvironment(environment, priority: 2);
        // No frame has run since the requests, so the change of battlefield must take effect at
        // once. The same holds for each release below.
        Assert.False(lowPriority.TorkStadium.Object.IsActive);
        Assert.True(highPriority.TorkStadium.Object.IsActive);
        Assert.False(IsInitialBattlefieldShown());
        highPriority.Finish();
        Assert.True(lowPriority.TorkStadium.Object.IsActive);
        Assert.Equal(lowPriority.TorkStadium, manager.CurrentCombatEnvironmentFacade.Current);
        lowPriority.Dispose();
        Assert.False(lowPriority.TorkStadium.IsAlive());
        // Null stands for the initial battlefield, which is shown again once no added one is left.
        Assert.Null(manager.CurrentCombatEnvironmentFacade.Current);
        Assert.True(IsInitialBattlefieldShown());

        // Whether the battlefield that the battle began with is shown.
        bool IsInitialBattlefieldShown() => game.Resolve<VellBackgroundContainer>().Object.IsActiveInHierarchy;
    }

    [Theory]
    [InlineData(Side.Right, false, "win", EncounterOutcome.win)]
    // A script can make the hero look beaten in spite of a victory.
    [InlineData(Side.Right, true, "lose", EncounterOutcome.win)]
    [InlineData(Side.Left, false, "lose", EncounterOutcome.loss)]
    public void The_hero_poses_as_winner_or_loser_after_the_fight_unless_the_pose_is_overridden(
        Side loser, bool isOverridden, string expectedAnimation, EncounterOutcome expectedOutcome)
    {
        using var game = new TestGame();
        // Taken before the fight, so that the outcome is read from this encounter even if another
        // battle follows.
        var encounter = game.Resolve<IEncounterInstance>();
        var combatSystem = game.Resolve<VellCombatSystem>();
        game.Robot.IsPlaying = true;
        game.Until(() => combatSystem.CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
        // Requested before the blow, so that it is in place when the pose is chosen. It changes
        // only the animation, and the outcome remains a win.
        if (isOverridden) game.Resolve<VellIntroManager>().RequestOverrideVellWinAnimation();
        game.Beat(loser);

        // Checks after each frame, because the pose may last only for a while. A missing hero
        // gives null, which equals neither animation, so the wait goes on.
        game.Until(() => FindHero()?.SkeletalAnimation.Playback.CurrentName == expectedAnimation);
        game.Until(() => !encounter.CompletionPromise.IsPending());
        Assert.Equal(expectedOutcome, encounter.CompletionPromise.Result.Outcome);

        // Doesn't use Resolve, which would fail if the battle scene were gone. Here a missing
        // scene or hero just gives null.
        VellCharacterIntroController? FindHero() =>
            game.World.Scenes.Find(BattleScene.Name)?.Find<VellCharacterIntroController>(includeInactive: false);
    }
}
