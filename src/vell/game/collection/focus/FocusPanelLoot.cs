using Kestra.Vantrel.Util;
using Vell.Framework.Localization;

namespace Vell.Game.Collection;

public sealed class FocusPanelLoot : FocusPanel<SelectableLootWrapper>
{
    internal const string Template = "Prefabs/UI/FocusPanelLoot";

    [Inject] readonly IReadableInventory inventory = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;

    /// <summary>Why the crystal can't ripen now.</summary>
    protected override void ShowMore(SelectableLootWrapper element)
    {
        bool mustWait = !element.InUse && element.GetRemainingTime() > 0 && inventory.GetLootLoadOut() is [{ SlottedItem.Length: > 0 }, ..];
        descriptionText.Text = mustWait ? localizationHelper.GetLocalizedString("panel_selection_crystal_wait", "menu") : element.LocalizedDescription;
    }

    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
        : Factory<FocusPanelLoot>(instantiator, pool, poolRoot, Template);
}
