using Vell.Game.Menu;

namespace Vell.Game.WorldMap;

/// <summary>The screen in front of the star map where the player can change the team before a battle.</summary>
public sealed class ProgressionMapEquipPanel : DepthPanel, IMenuContext
{
    internal const string Template = "Prefabs/UI/ProgressionMapEquipPanel";

    [Authored] public TeamSelectorComp _teamSelectorComp = null!;
    [Authored] public Label battleTitleText = null!;

    /// <summary>The information screens about aliens and heroes only exist in the menu.</summary>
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
        /// <param name="battleTitle">The battle that the team is for.</param>
        public ProgressionMapEquipPanel Create(string battleTitle, Action onClose) => Open(onClose, panel => panel.battleTitleText.Text = battleTitle);
    }
}
