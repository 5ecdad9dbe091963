using Vell.App;
using Vell.Framework.Presentation;
using Vell.Game.BattleUi;
using Vell.Game.Menu;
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
        Assert.True(match.Result.matchSummary.AllBouts.Sum(bout => bout.NumTilesMatched) > 0);
        game.Until(() => game.World.Scenes.Active?.Name == MenuScene.Name);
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
    public void Numbers_rise_in_the_shot_itself_while_all_controls_are_hidden()
    {
        using var game = new TestGame(ArenaScene.Entrance.Name);
        game.Until(() => game.World.Scenes.Active?.Name == ArenaScene.Name);
        var arena = game.World.Scenes.Find(ArenaScene.Name)!.Container;
        var system = arena.Resolve<CombatSystem>();
        game.Until(() => system.CombatTurnManager.EncounterInfo.Current.BoutInfo.BoutPhase == TorkCombatBoutPhase.Round);
        game.Step();
        var fighter = system.LeftTeamFacade.CombatTeam.CurrentCombatTorkInstance.Current!.LiveInstance.Current!;
        var shot = fighter.TorkAnimationRig.GetContextAndPosition().EffectsParent!;
        Say();
        Assert.Equal(0, shot.ChildCount);
        arena.Resolve<TileBackingUI>().RequestHideHUD(HUDHideMode.HidingAll);
        Say();
        Assert.Equal(1, shot.ChildCount);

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

        foreach (var team in (TeamFacade[])[system.LeftTeamFacade, system.RightTeamFacade]) team.CombatTeam.ClearAllCombatLogic();
        game.Step(30);
        Assert.Null(game.World.Scenes.Find<StatusEffectQueueVisual>(includeInactive: false));
    }
}
