using Vell.Game.Battle;
using Vell.Game.Board;

namespace Vell.App.Debug;

/// <summary>A duel by the game's rules over a board without cells; who installs it binds the encounter and the sounds.</summary>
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
