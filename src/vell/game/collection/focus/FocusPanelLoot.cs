/*
 * Describes loot without stats, and explains a disabled main button in place of the description.
 */
using Kestra.Vantrel.Util;
using Vell.Framework.Localization;

namespace Vell.Game.Collection;

public sealed class FocusPanelLoot : FocusPanel<SelectableLootWrapper>
{
    internal const string Template = "Prefabs/UI/FocusPanelLoot";

    [Inject] readonly LocalizationHelper localizationHelper = null!;

    /// <summary>
    /// The text stays until the next ConfigurePanel, because Rebuild doesn't set the description.
    /// </summary>
    public override void ExplainDisabledButton() => descriptionText.Text = localizationHelper.GetLocalizedString("panel_selection_crystal_wait", "menu");

    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
        : Factory<FocusPanelLoot>(instantiator, pool, poolRoot, Template);
}
