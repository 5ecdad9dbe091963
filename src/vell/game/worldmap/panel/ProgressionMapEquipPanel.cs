using Kestra.Vantrel.Util;
using Vell.Game.Menu;

namespace Vell.Game.WorldMap;

/// <summary>The team over the star map, to be changed before the bout.</summary>
public sealed class ProgressionMapEquipPanel : DepthPanel, IMenuContext
{
    internal const string Template = "Prefabs/UI/ProgressionMapEquipPanel";

    [Authored] public TeamSelectorComp _teamSelectorComp = null!;
    [Authored] public Label boutText = null!;

    [Inject] readonly PoolingService pool = null!;

    /// <summary>The pages about aliens and heroes belong to the menu.</summary>
    public bool SelectionPanelDisableInfoButton => true;

    protected override void BeforeActivation(PanelActivationContext context)
    {
        base.BeforeActivation(context);
        _teamSelectorComp.Initialize();
        foreach (var slot in _teamSelectorComp.AllSlots) slot.Active = true;
    }

    protected override void AfterInactivation(PanelDeactivationContext context)
    {
        base.AfterInactivation(context);
        foreach (var slot in _teamSelectorComp.AllSlots) slot.Active = false;
    }

    protected override void CleanPanel()
    {
        base.CleanPanel();
        pool.Release(this);
    }

    public sealed class Factory(
        Instantiator instantiator, PoolingService pool, Transform poolRoot, CameraDepthSorter depthManager, BackButton.Factory backButtonFactory,
        IPanelNavigationController navController)
        : Factory<ProgressionMapEquipPanel>(instantiator, pool, poolRoot, Template, depthManager, backButtonFactory, navController)
    {
        /// <param name="bout">What the team is for.</param>
        public ProgressionMapEquipPanel Create(string bout, Action onClose) => Open(onClose, panel => panel.boutText.Text = bout);
    }
}
