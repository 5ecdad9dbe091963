using Vell.App;
using Vell.Framework.Presentation;
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Game.Board;
using Vell.Game.Menu;
using Vell.Game.WorldMap;
using Vell.Arena;

namespace Vell.Tests.App;

public class WholeMatchTests
{
    [Fact]
    public void Touches_alone_lead_through_a_match_of_the_arena()
    {
        using var game = new TestGame(ArenaScene.Entrance.Name);
        game.Until(() => game.World.Scenes.Active?.Name == ArenaScene.Name);
        game.Robot.IsPlaying = true;
        var system = game.World.Scenes.Find(ArenaScene.Name)!.Container.Resolve<CombatSystem>();
        var match = system.StartCombat();
        game.Until(() => !match.IsPending(), seconds: 900);
        var summary = match.Result.matchSummary;
        Assert.True(summary.AllBouts.Sum(bout => bout.NumTilesMatched) > 0);
        Assert.Equal($"{summary.LeftPoints}:{summary.RightPoints}", game.World.Scenes.Find<FightPlates>()!.score.Text);
        game.Until(() => game.World.Scenes.Active?.Name == MenuScene.Name);
    }

    [Fact]
    public void No_single_picture_shows_the_aliens_elsewhere()
    {
        // With this seed a blow is paid back in the middle of its shot.
        using var game = new TestGame(ArenaScene.Entrance.Name, seed: 5);
        game.Until(() => game.World.Scenes.Active?.Name == ArenaScene.Name);
        game.Robot.IsPlaying = true;
        var arena = game.World.Scenes.Find(ArenaScene.Name)!.Container;
        var (system, camera) = (arena.Resolve<CombatSystem>(), arena.Resolve<MatchCameraProvider>().combatCamera);
        var match = system.StartCombat();
        var places = new List<Vector2>();
        game.Until(() =>
        {
            if (PlaceOf(system.LeftTeamFacade) is { } left && PlaceOf(system.RightTeamFacade) is { } right) places.Add(new(left, right));
            return !match.IsPending();
        }, seconds: 900);
        Assert.DoesNotContain(Enumerable.Range(1, places.Count - 2), i => IsFar(places[i], places[i - 1]) && IsFar(places[i], places[i + 1]));

        // A cut leads elsewhere, and stays there.
        static bool IsFar(Vector2 one, Vector2 other) => MathF.Max(MathF.Abs(one.X - other.X), MathF.Abs(one.Y - other.Y)) > .15f;

        // From 0 to 1 across the screen.
        float? PlaceOf(TeamFacade team) => team.CombatTeam.CurrentCombatTorkInstance.Current?.LiveInstance.Current?.TorkAnimationRig is { } rig && rig.IsAlive()
            ? camera.WorldToScreen(rig.Transform.Position).X / game.World.Screen.Width : null;
    }

    [Fact]
    public void The_gong_shakes_the_stage_before_anybody_strikes()
    {
        using var game = new TestGame(ArenaScene.Name, prepare: static services => SetNextHouse(services, "GrandGong"));
        game.Robot.IsPlaying = true;
        var (system, stage) = (game.Resolve<CombatSystem>(), game.Resolve<StageCamera>());
        game.Until(() => stage.ShakeOffset != Vector2.Zero);
        // Longer than a blow does.
        game.Step(9);
        Assert.NotEqual(Vector2.Zero, stage.ShakeOffset);
        foreach (var team in (TeamFacade[])[system.LeftTeamFacade, system.RightTeamFacade])
            Assert.Equal(0, team.CombatTeam.CurrentCombatTorkInstance.Current!.GetMeter(CombatTorkMeterType.Burst).MissingValue);
    }

    [Fact]
    public void The_last_of_three_blows_does_not_begin_the_shot_anew()
    {
        using var game = new TestGame(ArenaScene.Name, prepare: static services => SetNextHouse(services, "Bounty"));
        game.Robot.IsPlaying = true;
        var system = game.Resolve<CombatSystem>();
        var match = system.CombatTurnManager.EncounterInfo;
        match.OnValueChanged += () =>
        {
            if (!IsResolving()) return;
            foreach (var team in (TeamFacade[])[system.LeftTeamFacade, system.RightTeamFacade]) team.RhythmSystemInfo.ClearAllAttacks();
            foreach (var blow in (TorkSequenceType[])[TorkSequenceType.BaseBurst, TorkSequenceType.BaseStability, TorkSequenceType.BaseStamina])
                system.LeftTeamFacade.RhythmSystemInfo.AddAttack(blow, 3, null);
        };
        var stadium = (TorkStadium)game.Resolve<IStadiumProvider>().CurrentStadium!;
        game.Until(() => IsResolving() && stadium.CurrentView is TorkSingleShotView);
        double time = 0;
        while (IsResolving())
        {
            double now = stadium.CurrentView!.BaseView.Get<TimelineDirector>()!.Time;
            Assert.InRange(now, time - .1, double.MaxValue);
            time = now;
            game.Step();
        }

        bool IsResolving() => match.Current.BoutInfo.RoundInfo.Phase == TorkCombatRoundPhase.Resolve;
    }

    [Fact]
    public void Both_stay_in_sight_between_two_bouts_and_the_countdown_begins_with_3()
    {
        using var game = new TestGame(ArenaScene.Name, prepare: static services => SetNextHouse(services, "Bounty"));
        var system = game.Resolve<CombatSystem>();
        var match = system.CombatTurnManager.EncounterInfo;
        game.Until(() => match.Current.BoutInfo.RoundInfo.Phase == TorkCombatRoundPhase.Match);
        var loser = system.RightTeamFacade.CombatTeam.CurrentCombatTorkInstance.Current!;
        loser.GetMeter(CombatTorkMeterType.Burst).SetValue(0);
        game.Until(() => match.Current.BoutInfo.BoutPhase == TorkCombatBoutPhase.Launch);
        var stadium = (TorkStadium)game.Resolve<IStadiumProvider>().CurrentStadium!;
        Assert.Equal((true, true, true), (stadium.CurrentView != null, loser.LiveInstance.Current!.TorkAnimationRig.IsActiveAndEnabled,
            game.World.Scenes.Find<FightPlates>()!.versus.IsActive));
        game.Step();
        Assert.Equal("3", stadium.LaunchSequencePanel!.count.Text);
    }

    [Fact]
    public void An_alien_hovers_as_ever_while_its_technique_is_called_out()
    {
        using var game = new TestGame(ArenaScene.Name, prepare: static services => SetNextHouse(services, "Bounty"));
        var system = game.Resolve<CombatSystem>();
        game.Until(() => system.CombatTurnManager.EncounterInfo.Current.BoutInfo.RoundInfo.Phase == TorkCombatRoundPhase.Match);
        game.Step(60);
        var alien = system.LeftTeamFacade.CombatTeam.CurrentCombatTorkInstance.Current!;
        alien.CombatAbilityGroup.CombatAbilities.First(static technique => technique.BaseEquipment.AssetName == "HeadFirst").RunAbility();
        var rider = alien.LiveInstance.Current!.TorkAnimationRig.GetInChildren<SaucerRider>()!;
        for (int frame = 0; frame < 30; frame++)
        {
            game.Step();
            Assert.InRange(MathF.Abs(rider.body.LocalPosition.Y), 0, BattleLine.FromPixels(20));
        }
    }

    [Fact]
    public void Words_leave_the_status_icons_in_sight()
    {
        using var game = new TestGame(ArenaScene.Name);
        var system = game.Resolve<CombatSystem>();
        game.Until(() => system.CombatTurnManager.EncounterInfo.Current.BoutInfo.RoundInfo.Phase == TorkCombatRoundPhase.Match);
        game.Step(60);
        var words = system.LeftTeamFacade.CombatTeam.CurrentCombatTorkInstance.Current!.LiveInstance.Current!.TorkNumberDisplay;
        words.CreateText("Payback!", .8f, TorkNumberDisplayType.HealSelf);
        words.CreateText("Back!", .5f, TorkNumberDisplayType.HealSelf);
        game.Step(15);
        float icon = HeightOf(game.World.Scenes.Find<StatusEffectQueueVisual>(includeInactive: false)!, top: false);
        Assert.Equal([true, true], game.World.Scenes.Loaded.SelectMany(static scene => scene.Roots)
            .SelectMany(static root => root.GetAllInChildren<WorldUIText>()).Select(word => HeightOf(word.text, top: true) < icon));

        static float HeightOf(Component shown, bool top)
        {
            var rect = shown.Object.GetOrCreateRect();
            return rect.ToWorld(new(0, top ? rect.Rect.Top : rect.Rect.Y, 0)).Y;
        }
    }

    [Fact]
    public void Only_tiles_that_count_are_bright()
    {
        // This house takes smart tiles from the player.
        using var game = new TestGame(ArenaScene.Name, prepare: static services => SetNextHouse(services, "Bounty"));
        game.Until(() => game.Resolve<CombatSystem>().CombatTurnManager.EncounterInfo.Current.BoutInfo.RoundInfo.Phase == TorkCombatRoundPhase.Match);
        game.Step(60);
        var bright = game.Resolve<MatchGridManager>().Object.GetAllInChildren<TileDarkenController>()
            .Where(static tile => tile.isNotDarkened).SelectMany(static tile => tile.TileTags!).Distinct().Order();
        Assert.Equal([TileTags.blueCharge, TileTags.redCharge], bright);
    }

    [Fact]
    public void Who_pauses_can_leave()
    {
        using var game = new TestGame(ArenaScene.Name);
        game.Until(() => game.World.Scenes.Find<LoadingPanel>()!.IsOffscreen);
        game.Press(Key.Escape);
        var pause = game.Resolve<PausePanel>();
        game.Until(() => pause.ModalFullyOpen);
        pause.ReturnToMenu();
        game.Until(() => game.World.Scenes.Active?.Name == MenuScene.Name);
        Assert.Equal(1, game.World.Time.Scale);
    }

    [Fact]
    public void The_board_comes_back_after_a_shot_that_came_while_the_player_thought()
    {
        using var game = new TestGame(ArenaScene.Entrance.Name);
        game.Until(() => game.World.Scenes.Active?.Name == ArenaScene.Name);
        var arena = game.World.Scenes.Find(ArenaScene.Name)!.Container;
        var (turns, backing) = (arena.Resolve<CombatSystem>().CombatTurnManager, arena.Resolve<TileBackingUI>());
        game.Until(() => turns.EncounterInfo.Current.BoutInfo.RoundInfo.Phase == TorkCombatRoundPhase.Match);
        game.Step(60);
        var shot = turns.InterruptWithSingleShot("Payback", ShotTransitionType.None, flipLeftRight: true)!.Result;
        Assert.True(IsHidden());
        game.Until(() => !shot.IsComplete.IsPending());
        game.Until(() => !IsHidden(), seconds: 1);

        bool IsHidden() => backing.HideState.TryGetCurrentValue(out _);
    }

    [Fact]
    public void Taps_bring_no_attacks_while_the_time_stands_still()
    {
        using var game = new TestGame(ArenaScene.Entrance.Name);
        game.Until(() => game.World.Scenes.Active?.Name == ArenaScene.Name);
        var arena = game.World.Scenes.Find(ArenaScene.Name)!.Container;
        var turns = arena.Resolve<CombatSystem>().CombatTurnManager;
        game.Until(() => turns.EncounterInfo.Current.BoutInfo.RoundInfo.Phase == TorkCombatRoundPhase.Match);
        game.Step(60);
        var (board, taps) = (arena.Resolve<IGridInfo>(), 0);
        board.TapTileMessaging.OnTileTappedHandler += _ => taps++;
        for (int column = 0; column < board.GridWidth; column++)
        {
            var place = board.GetCellScreenLocation(new(column, 2), CellScreenPositionLocation.Center);
            game.Fingers.Down(5, new(place.X, place.Y));
            game.Step();
            game.Fingers.Up(5, new(place.X, place.Y));
            game.Step();
        }
        Assert.Equal((true, 0), (taps > 0, arena.Resolve<CombatSystem>().LeftTeamFacade.RhythmSystemInfo.AttacksInQueue.Current));
    }

    [Fact]
    public void Numbers_rise_one_after_the_other_and_in_the_shot_itself_while_all_controls_are_hidden()
    {
        using var game = new TestGame(ArenaScene.Entrance.Name);
        game.Until(() => game.World.Scenes.Active?.Name == ArenaScene.Name);
        var arena = game.World.Scenes.Find(ArenaScene.Name)!.Container;
        var system = arena.Resolve<CombatSystem>();
        game.Until(() => system.CombatTurnManager.EncounterInfo.Current.BoutInfo.BoutPhase == TorkCombatBoutPhase.Round);
        game.Step(30);
        var fighter = system.LeftTeamFacade.CombatTeam.CurrentCombatTorkInstance.Current!.LiveInstance.Current!;
        var shot = fighter.TorkAnimationRig.GetContextAndPosition().EffectsParent!;
        Say();
        Assert.Equal(0, shot.ChildCount);
        game.Step(15);
        arena.Resolve<TileBackingUI>().RequestHideHUD(HUDHideMode.HidingAll);
        Say();
        Say();
        Assert.Equal(1, shot.ChildCount);
        game.Step(15);
        Assert.Equal(2, shot.ChildCount);

        void Say() => fighter.TorkNumberDisplay.CreateDamageNumber(-25, 1, CombatTorkMeterType.Burst, TorkNumberDisplayType.DamageSelf);
    }

    [Fact]
    public void A_status_icon_stays_as_long_as_its_effect_and_tells_what_it_means()
    {
        using var game = new TestGame(ArenaScene.Name);
        var system = game.Resolve<CombatSystem>();
        game.Until(() => system.CombatTurnManager.EncounterInfo.Current.BoutInfo.BoutPhase == TorkCombatBoutPhase.Round);
        game.Step(60);

        game.Tap(game.World.Scenes.Find<StatusEffectQueueVisual>(includeInactive: false)!);
        var tooltip = game.World.Scenes.Find<TooltipWindow>(includeInactive: false)!;
        Assert.Equal("Keeps a third of every blow and gives it back with the next one.", tooltip.Get<TooltipBasicText>()!.DescriptionText!.Text);
        game.Tap(tooltip);
        Assert.Null(game.World.Scenes.Find<TooltipWindow>(includeInactive: false));

        // Somebody reads on while the effects end.
        game.Tap(game.World.Scenes.Find<StatusEffectQueueVisual>(includeInactive: false)!);
        foreach (var team in (TeamFacade[])[system.LeftTeamFacade, system.RightTeamFacade]) team.CombatTeam.ClearAllCombatLogic();
        game.Step(30);
        Assert.Null(game.World.Scenes.Find<StatusEffectQueueVisual>(includeInactive: false));
    }

    /// <summary>Opens a match in a house of the arena.</summary>
    static void SetNextHouse(Container services, string house)
    {
        var resources = World.Current.Resources;
        services.Resolve<PendingEncounterManager>().SetPendingEncounter(services.Resolve<EncounterFactoryDefault>().Create(
            resources.Load<EnvironmentScriptable>("ScriptableObjects/Arena/Environments/CopperCanyon"),
            resources.Load<EncounterScriptingScriptable>("ScriptableObjects/Arena/Encounters/" + house), null, null));
    }
}
