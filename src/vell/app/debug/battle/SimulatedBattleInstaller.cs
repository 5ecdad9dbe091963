using Vell.Game.Battle;
using Vell.Game.Board;

namespace Vell.App.Debug;

/// <summary>Binds a battle with the game's rules and a board without cells. The caller has to bind the encounter and the sounds.</summary>
public sealed class SimulatedBattleInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<SimulatedBoard>().AndInterfaces().Single();
        Container.Bind<TileManager>().ToInstance(new());
        Container.Bind<VellGameSettings>().ToAsset("ScriptableObjects/Battle/GameSettings").Single();
        Container.Bind<IBattleIntro>().To<SimulatedIntro>().Single();
        Container.Install<BattleRulesInstaller>();
    }
}
