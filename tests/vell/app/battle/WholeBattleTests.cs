using Kestra.Vantrel;
using Vell.App;
using Vell.Framework.Localization;
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Game.Board;
using Vell.Game.Menu;
using Vell.Game.WorldMap;

namespace Vell.Tests.App;

public class WholeBattleTests
{
    [Fact]
    public void Touches_alone_lead_from_the_first_picture_through_a_battle_into_the_next()
    {
        using var game = new TestGame();
        var first = game.Resolve<IEncounterInstance>();
        bool hasEnded = false;
        game.Robot.Fight(1, () => hasEnded = true);
        var duel = game.Resolve<VellCombatSystem>();
        game.Until(() => duel.CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
        var health = duel.RightTeamFacade.CombatTeam.TeamHealth;
        float before = health.CurrentValue.Current;
        game.Until(() => health.CurrentValue.Current < before);
        duel.TakeDamage(Side.Right, (int)health.CurrentValue.Current, animate: true);

        game.Until(() => hasEnded);
        Assert.Equal(EncounterOutcome.win, first.CompletionPromise.Result.Outcome);
        game.Until(() => game.World.Scenes.Active?.Name == BattleScene.Name && game.Resolve<IEncounterInstance>() != first);
    }

    [Fact]
    public void Tiles_hurt_at_once_and_are_seen_to_hurt_when_their_sparks_arrive()
    {
        using var game = new TestGame();
        game.Robot.IsPlaying = true;
        var duel = game.Resolve<VellCombatSystem>();
        game.Until(() => duel.IsBlowUnderWayTo(Side.Right));
        var health = duel.RightTeamFacade.CombatTeam.TeamHealth.PercentageValue;
        Assert.True(health.Current < duel.GetDisplayedHealth(Side.Right));

        float begin = game.World.Time.Now;
        game.Until(() => !duel.IsBlowUnderWayTo(Side.Right));
        Assert.InRange(game.World.Time.Now - begin, .15f, .6f);
        Assert.Equal(health.Current, duel.GetDisplayedHealth(Side.Right));
    }

    [Fact]
    public void The_same_seed_gives_the_same_game()
    {
        Assert.Equal(Play(), Play());

        static (DateTime, int, int, int, float) Play()
        {
            using var game = new TestGame();
            game.Robot.IsPlaying = true;
            game.Step(30 * 40);
            var duel = game.Resolve<VellCombatSystem>();
            int left = duel.LeftTeamFacade.CombatTeam.TeamHealth.CurrentValue.Current, right = duel.RightTeamFacade.CombatTeam.TeamHealth.CurrentValue.Current;
            return (game.World.Time.UtcNow, game.World.Time.FrameCount, left, right, game.World.Random.Range(0f, 1));
        }
    }

    [Fact]
    public void A_defeat_looks_like_one_names_the_winner_and_gives_another_tip_than_the_last_one()
    {
        using var game = new TestGame();
        game.Resolve<DefeatRewardVideo.Memory>().Defeats = 1;
        game.Robot.IsPlaying = true;
        var duel = game.Resolve<VellCombatSystem>();
        game.Until(() => duel.CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
        game.Beat(Side.Left);

        BattleResultPanel? outcome = null;
        game.Until(() => (outcome = game.World.Scenes.Find<BattleResultPanel>(includeInactive: false)) is { IsWaiting: true });
        Assert.False(outcome!.IsVictory);
        var opponent = game.Resolve<IEncounterInstance>().RightTeam.Characters[0].CharacterRecipe.Representation;
        Assert.Equal(opponent.LocalizedName, game.World.Scenes.Find<VersusPlates>()!.winnerName.Text);
        string advice = game.Resolve<LocalizationHelper>().GetLocalizedString(game.Resolve<GameConstantsScriptable>().LocalizedTips.LocalizedIDs[0], "menu");
        Assert.Equal(advice, outcome.DefeatInfo.tip!.text.Text);
    }

    [Fact]
    public void A_tap_leads_past_the_heros_pose_to_the_result()
    {
        using var game = new TestGame();
        game.Robot.IsPlaying = true;
        game.Until(() => game.Resolve<VellCombatSystem>().CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
        game.Beat(Side.Right);
        game.Until(() => game.World.Scenes.Find<VellCharacterIntroController>(includeInactive: false) != null);
        game.Robot.IsPlaying = false;
        game.Step(10);
        game.Fingers.Down(1, new(300, 300));
        game.Until(() => game.World.Scenes.Find<BattleResultPanel>(includeInactive: false) != null, seconds: 1);
    }

    [Fact]
    public void Every_service_finds_what_it_needs()
    {
        using var game = new TestGame();
        foreach (var scene in game.World.Scenes.Loaded) scene.Container.CreateSingles();
    }

    [Fact]
    public void A_battle_is_out_of_memory_when_the_next_one_begins()
    {
        using var game = new TestGame();
        game.Robot.IsPlaying = true;
        var first = Win();
        game.Until(() => game.World.Scenes.Active is { Name: BattleScene.Name } next && next != first.Target);
        game.Robot.IsPlaying = false;
        // Memory is cleared up when its fighters are there.
        game.Step(8);
        GC.Collect();
        Assert.False(first.IsAlive);

        // Apart, so that no local keeps the battle.
        WeakReference Win()
        {
            var duel = game.Resolve<VellCombatSystem>();
            game.Until(() => duel.CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
            game.Beat(Side.Right);
            return new(game.World.Scenes.Active);
        }
    }

    [Fact]
    public void Who_leaves_a_battle_comes_into_another()
    {
        using var game = new TestGame();
        var left = game.Resolve<IEncounterInstance>();
        game.Resolve<PausePanel>().OpenModal();
        game.Step(30);
        game.Resolve<PausePanel>().ReturnToMenu();
        game.Until(() => game.World.Scenes.Active?.Name == BattleScene.Name && game.Resolve<IEncounterInstance>() != left);
        Assert.Equal(1, game.World.Time.Scale);
    }

    [Fact]
    public void Scripting_leaves_the_choice_out_and_the_only_alien_has_nobody_to_change_with()
    {
        using var game = new TestGame();
        game.Resolve<AlienSelectionPanel.Pool>().RequestSkipLens();
        var phases = game.Resolve<VellCombatSystem>().CombatPhaseManager;
        game.Robot.IsPlaying = true;
        game.Until(() => phases.EncounterInfo.Current.Phase == VellCombatPhase.AlienSelection);
        game.Robot.IsPlaying = false;
        Assert.Null(game.World.Scenes.Find<AlienSelectionPanel>(includeInactive: false));
        game.Resolve<IEncounterInstance>().LeftTeam.Aliens.RemoveRange(1, 2);
        game.Until(() => phases.EncounterInfo.Current.Phase == VellCombatPhase.Combat);

        var hud = game.Resolve<BattleHUD>();
        Assert.Equal((0, true, false), (game.Resolve<VellCharacterBattleManager>().LeftIndex, hud.GetAlienSwitchDoorHidden(), hud.GetAbilityHidden(0)));
    }

    [Fact]
    public void The_overlay_leaves_the_cells_of_all_its_lenses_in_the_light()
    {
        using var game = new TestGame();
        var overlay = game.Resolve<OverlayGrid>();
        var one = overlay.RequestLens(new(2, 3), new(2, 3));
        Assert.Equal([(2, 3)], Lit());
        using (overlay.RequestLens(new(0, 0), new(1, 1)))
            Assert.Equal([(0, 0), (0, 1), (1, 0), (1, 1), (2, 3)], Lit());
        using (overlay.RequestLens(new(5, 4), new(40, 40)))
            Assert.Equal([(2, 3), (5, 4), (5, 5), (6, 4), (6, 5)], Lit());
        one.Finish();
        Assert.Equal(0, overlay.canvasGroup.Alpha);

        IEnumerable<(int, int)> Lit()
        {
            // The pieces stand column by column.
            var cells = overlay.Object.GetAllInChildren<OverlayGridSingleCell>(includeInactive: true).Where(static cell => cell.IsAlive()).ToList();
            int height = game.Resolve<IGridInfo>().GridHeight;
            return cells.Select((cell, i) => (cell, i)).Where(static it => it.cell.canvasGroup.Alpha == 0).Select(it => (it.i / height, it.i % height));
        }
    }

    [Fact]
    public void The_overlay_and_the_pointing_finger_follow_the_board_into_another_window()
    {
        using var game = new TestGame();
        var board = game.Resolve<IGridInfo>();
        using var light = game.Resolve<OverlayGrid>().RequestLens(new(1, 1), new(1, 1));
        var finger = game.Resolve<Instantiator>().Create<GridPointyFingerConfig>();
        finger.PointyFingerGridCoords.Add(new(1, 1));
        game.Step(2);
        game.World.Screen = new(700, 1101);
        game.Step(3);

        var piece = game.Resolve<OverlayGrid>().Object.GetAllInChildren<OverlayGridSingleCell>()[0];
        var shown = game.Resolve<UICamera>().Camera.WorldToScreen(piece.Transform.Position);
        var cell = board.GetCellScreenLocation(new(0, 0), CellScreenPositionLocation.Center);
        Assert.True(Vector2.Distance(new(shown.X, shown.Y), new(cell.X, cell.Y)) < 1, $"{shown} is not {cell}");
        var pointing = game.World.Scenes.Loaded.SelectMany(static scene => scene.Roots).SelectMany(static root => root.GetAllInChildren<PointyFinger>());
        Assert.Contains(pointing, hand => hand.HasEnded.IsPending() && hand.ScreenCoordinates[0] == board.GetCellScreenLocation(new(1, 1), CellScreenPositionLocation.Center));
    }

    [Fact]
    public void Sparks_fly_only_from_tiles_that_do_something()
    {
        using var game = new TestGame();
        game.Robot.IsPlaying = true;
        game.Until(() => game.Resolve<VellCombatSystem>().CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
        var goalOf = game.Resolve<SparkFlights>().GoalOf!;
        var tile = game.Resolve<MatchGridManager>().Object.GetAllInChildren<MatchTile>().First(tile => tile.TileTags.Count > 0 && goalOf(tile) != null);

        game.Resolve<VellCombatSystem>().RequestInvalidTileTag(tile.TileTags[0]);
        Assert.Null(goalOf(tile));
    }

    [Theory]
    [InlineData(562, 1218, 90, 40)]
    [InlineData(562, 1218, 0, 0)]
    [InlineData(562, 900, 0, 30)]
    [InlineData(562, 1101, 59, 46, SafeAreaActivenessConfig.Portrait)]
    public void Controls_and_board_keep_together_where_the_device_covers_nothing(
        int width, int height, int above, int below, SafeAreaActivenessConfig? simulated = null)
    {
        using var game = new TestGame(launch: launch => launch.SafeAreaActivenessConfig = simulated);
        game.World.Screen = simulated == null ? new(width, height) { CoveredAbove = above, CoveredBelow = below } : new(width, height);
        game.Step(2);

        var hud = game.Resolve<BattleHUD>();
        var shutter = (UIRect)hud.Transform.Find("Content/TileDoor")!;
        var camera = game.Resolve<UICamera>().Camera;
        var (low, high) = (camera.WorldToScreen(shutter.ToWorld(new(shutter.Rect.Min, 0))), camera.WorldToScreen(shutter.ToWorld(new(shutter.Rect.Max, 0))));
        var board = game.Resolve<IGridInfo>();
        float first = board.GetCellScreenLocation(new(0, 0), CellScreenPositionLocation.BottomLeft).Y;
        float last = board.GetCellScreenLocation(new(0, board.GridHeight - 1), CellScreenPositionLocation.TopLeft).Y;
        Assert.InRange(low.Y, below, first);
        Assert.InRange(high.Y, last, height);
        var health = (UIRect)hud.Transform.Find("Content/Top/Player")!;
        Assert.InRange(camera.WorldToScreen(health.ToWorld(new(health.Rect.Max, 0))).Y, high.Y, height - above);
    }

    [Fact]
    public void The_fight_fills_the_screen_above_the_board_and_controls_slide_away_on_request()
    {
        using var game = new TestGame();
        var backing = game.Resolve<TileBackingUI>();
        var area = game.Resolve<MatchCameraProvider>().CombatCamera.Viewport;
        Assert.Equal((1, 985 / 2202f), (area.Top, area.Height), (a, b) => a.Item1 == b.Item1 && MathF.Abs(a.Item2 - b.Item2) < .01f);

        var health = (UIRect)game.Resolve<BattleHUD>().Transform.Find("Content/Top/Player")!;
        float place = health.Position.Y;
        using (backing.RequestHideHUD(HUDHideMode.HidingGrid))
        {
            using (backing.RequestHideHUD(HUDHideMode.HidingAll)) game.Step(60);
            Assert.Equal((1, 1), (backing.HideTop.Current, backing.HideBottom.Current));
            Assert.True(game.Resolve<UICamera>().Camera.WorldToScreen(health.ToWorld(new(health.Rect.Min, 0))).Y > game.World.Screen.Height);
            game.Step(60);
            Assert.Equal((0, .575f, place), (backing.HideTop.Current, backing.HideBottom.Current, health.Position.Y));
        }
    }

    [Fact]
    public void The_most_important_battlefield_is_shown_and_the_one_before_it_again_later()
    {
        using var game = new TestGame();
        var manager = game.Resolve<EnvironmentManager>();
        var place = game.World.Resources.Load<EnvironmentScriptable>("ScriptableObjects/Environments/FrostFair");
        var low = manager.AddEnvironment(place, 1);
        var high = manager.AddEnvironment(place, 2);
        Assert.Equal((false, true), (low.TorkStadium.Object.IsActive, high.TorkStadium.Object.IsActive));
        Assert.False(IsOwnShown());
        high.Finish();
        Assert.Equal((true, low.TorkStadium), (low.TorkStadium.Object.IsActive, manager.CurrentCombatEnvironmentFacade.Current));
        low.Dispose();
        Assert.Equal((false, null), (low.TorkStadium.IsAlive(), manager.CurrentCombatEnvironmentFacade.Current));
        Assert.True(IsOwnShown());

        // The one that the battle began in.
        bool IsOwnShown() => game.Resolve<VellBackgroundContainer>().Object.IsActiveInHierarchy;
    }

    [Theory]
    [InlineData(Side.Right, false, "win", EncounterOutcome.win)]
    [InlineData(Side.Right, true, "lose", EncounterOutcome.win)]
    [InlineData(Side.Left, false, "lose", EncounterOutcome.loss)]
    public void The_hero_returns_as_winner_or_loser(Side beaten, bool isOverridden, string pose, EncounterOutcome outcome)
    {
        using var game = new TestGame();
        var encounter = game.Resolve<IEncounterInstance>();
        var duel = game.Resolve<VellCombatSystem>();
        game.Robot.IsPlaying = true;
        game.Until(() => duel.CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
        if (isOverridden) game.Resolve<VellIntroManager>().RequestOverrideVellWinAnimation();
        game.Beat(beaten);

        game.Until(() => Hero()?.SkeletalAnimation.Player.CurrentName == pose);
        game.Until(() => !encounter.CompletionPromise.IsPending());
        Assert.Equal(outcome, encounter.CompletionPromise.Result.Outcome);

        VellCharacterIntroController? Hero() =>
            game.World.Scenes.Find(BattleScene.Name)?.Find<VellCharacterIntroController>(includeInactive: false);
    }
}
