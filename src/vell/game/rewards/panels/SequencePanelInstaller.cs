/*
 * SequencePanelService is the entry point for callers: it gets the pools and factories bound here
 * by injection, spawns or creates a panel for each step and activates it.
 */
using Vell.Game.Menu;

namespace Vell.Game.Rewards;

/// <summary>Binds the screens that show what was won, sold or offered, for the scenes that need them.</summary>
public sealed class SequencePanelInstaller : Installer
{
    public override void InstallBindings()
    {
        // Has to be a component, because it runs its sequences as coroutines.
        Container.Bind<SequencePanelService>().ToNewComponentOnNewObject().Single();
        Container.Bind<SequencePanel>().FromParents();
        Container.Bind<BreadcrumbManager>().ToNewComponentOnNewObject().Single();
        Container.Bind<BreadcrumbPanel.Factory>().Single();
        Container.BindPool<RewardPanel.Pool>().ToComponentOfTemplate(RewardPanel.Template);
        Container.BindPool<RewardPanel.StarPool>().ToComponentOfTemplate(RewardTemplate.Star).Size(5);
        // Sale and video panels put themselves back into their pools at the end of CleanPanel, so
        // the code that spawns them doesn't despawn them.
        Container.BindPool<SellItemPanel.Pool>().ToComponentOfTemplate(SellItemPanel.Template);
        Container.BindPool<RewardVideoPanel.Pool>().ToComponentOfTemplate(RewardVideoPanel.Template);
        Container.Bind<CoinRewardPanel.Factory>().Single();
        Container.Bind<UnlockPanel.Factory>().Single();
        Container.Bind<MenuRewardSequence.Factory>().Single();
        Container.Bind<TierRewardComp.Factory>().Single();
        Container.Bind<UnlockPanelRewardPreviewComp.Factory>().Single();
        Container.Bind<LootOpening>().Single();
    }
}
