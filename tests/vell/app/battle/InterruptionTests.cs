using Vell.App;
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Game.Menu;
using Vell.Game.WorldMap;
using Side = Vell.Game.Battle.VellCombatSystem.Side;

namespace Vell.Tests.App;

public sealed class InterruptionTests : IDisposable
{
    readonly TestGame game = new();
    readonly VellCombatSystem duel;
    readonly PausePanel pause;

    public InterruptionTests()
    {
        duel = game.Resolve<VellCombatSystem>();
        pause = game.Resolve<PausePanel>();
        game.Robot.IsPlaying = true;
        game.Until(() => duel.CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
        game.Robot.IsPlaying = false;
    }

    public void Dispose() => game.Dispose();

    bool IsTalking => Find<Kestra.Vantrel.Dialog.DialogShowHide>() is { Group.BlocksRaycasts: true };

    [Fact]
    public void A_pause_holds_the_end_of_the_fight_and_the_result_cannot_be_paused()
    {
        EndFight();
        game.Step(15);
        game.Press(Key.Escape);
        game.Step(300);
        Assert.Equal((false, false), (pause.ModalFullyClosed.Current, IsTalking));

        game.Press(Key.Escape);
        game.Robot.IsPlaying = true;
        game.Until(() => Find<BattleOutcomePanel>() != null);
        game.Robot.IsPlaying = false;
        game.Press(Key.Escape);
        Assert.True(pause.ModalFullyClosed.Current);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void No_other_alien_comes_once_the_fight_is_over(bool isChosen)
    {
        var abilities = game.Resolve<VellAbilityManager>();
        var fighters = game.Resolve<VellCharacterBattleManager>();
        int fighter = fighters.LeftIndex;
        abilities.ActivateAbility(Side.Left, 0);
        abilities.SwapMeter.AddValue(abilities.SwapMeter.WholeValue);
        abilities.SwapUI!.ActivateSwap();
        if (isChosen)
        {
            game.Step(30);
            Find<AlienSelectionPanel>()!.Object.GetAllInChildren<AlienSelectionPanelButton>()[(fighter + 1) % 3].SelectAlien();
            // It waits until the present one has finished what it does.
            game.Until(() => game.World.Time.Scale > 0);
            Assert.Equal(fighter, fighters.LeftIndex);
        }
        EndFight();
        game.Until(() => IsTalking);
        Assert.Equal((null, fighter, 1), (Find<AlienSelectionPanel>(), fighters.LeftIndex, game.World.Time.Scale));
    }

    [Fact]
    public void A_battle_that_was_left_begins_anew()
    {
        var encounter = game.Resolve<IEncounterInstance>();
        game.Press(Key.Escape);
        game.Step(30);
        pause.ReturnToMenu();
        pause.ReturnToMenu();
        game.Until(() => game.World.Scenes.Find(BattleScene.Name) is { HasContextRun: true } && game.Resolve<VellCombatSystem>() != duel);
        Assert.Same(encounter, game.Resolve<IEncounterInstance>());
        game.Robot.IsPlaying = true;
        game.Until(() => game.Resolve<VellCombatSystem>().CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
    }

    void EndFight() => duel.TakeDamage(Side.Right, 100000, animate: true);
    T? Find<T>() where T : class => game.World.Scenes.Find(BattleScene.Name)!.Find<T>(includeInactive: false);
}
