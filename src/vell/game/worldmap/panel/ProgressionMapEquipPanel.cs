using Vell.Game.Menu;

namespace Vell.Game.WorldMap;

/// <summary>The team over the star map, to be changed before the bout.</summary>
public sealed class ProgressionMapEquipPanel : DepthPanel, IMenuContext
{
    internal const string Template = "Prefabs/UI/ProgressionMapEquipPanel";

    [Authored] public TeamSelectorComp _teamSelectorComp = null!;
    [Authored] public Label boutText = null!;

    /// <summary>The pages about aliens and heroes belong to the menu.</summary>
    public bool SelectionPanelDisableInfoButton => true;
    public bool SelectionPanelNeedsShade => true;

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

    public sealed class Factory(DepthPanelServices services) : Factory<ProgressionMapEquipPanel>(services, Template)
    {
        /// <param name="bout">What the team is for.</param>
        public ProgressionMapEquipPanel Create(string bout, Action onClose) => Open(onClose, panel => panel.boutText.Text = bout);
    }
}
