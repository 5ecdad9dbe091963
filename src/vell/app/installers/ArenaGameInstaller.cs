/*
 * Adds the arena's rules, display, stadium and status windows to what FightInstaller binds for
 * every fight. The display is created at once, while the factories, the damage map and the
 * tooltips wait until something asks for them.
 */
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Arena;
using Vell.Game.Menu;

namespace Vell.App;

/// <summary>Binds everything that a match of the arena needs.</summary>
public sealed class ArenaGameInstaller : InstallerComponent
{
    public override void InstallBindings()
    {
        Container.Install<FightInstaller>();
        Container.Install<ArenaRulesInstaller>();
        Container.Bind<MatchGameUI>().ToComponentOfTemplate(ArenaTemplates.Hud).Single().Eager();
        Container.Install<StadiumSceneInstaller>();
        Container.Install<BattleNumbersInstaller>();
        // The same debug installer serves the battle, which passes it a different template.
        Container.Install<CombatDebugInstaller>(ArenaDebugTemplates.Panel);
        Container.Bind<AbilityQueuePlacement.Factory>().Single();
        Container.Bind<AbilityQueueVisual.Factory>().Single();
        Container.Bind<StatusEffectQueuePlacement.Factory>().Single();
        Container.Bind<StatusEffectQueueVisual.Factory>().Single();
        Container.Bind<DamageTileMap>().ToNewComponentOnNewObject().Single();
        Container.Bind<TooltipService>().Single();
        Container.BindPool<TooltipWindow.Pool>().ToComponentOfTemplate(StatusTemplates.Tooltip);
    }
}
