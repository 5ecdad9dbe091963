/*
 * Adds the level to what the base class shows of a character, and takes the stat texts ready-made
 * from the element.
 */
using Kestra.Vantrel.Util;
using Vell.Framework.Localization;

namespace Vell.Game.Collection;

public sealed class FocusPanelCharacter : FocusPanel<SelectableCharacterWrapper>
{
    internal const string Template = "Prefabs/UI/FocusPanelCharacter";

    [Authored] public Label levelNumberText = null!;

    [Inject] readonly LocalizationHelper localizationHelper = null!;

    protected override List<string> StatsOf(SelectableCharacterWrapper element) => element.BonusTexts;

    /// <summary>
    /// Runs in each Rebuild, so the number follows the element's onChange. At level 7, the mark
    /// [#level] in the localized text becomes 7.
    /// </summary>
    protected override void ShowDetails(SelectableCharacterWrapper element) => levelNumberText.Text =
        localizationHelper.GetLocalizedString("panel_info_character_level", "menu").Replace("[#level]", $"{element.CurrentLevel}");

    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
        : Factory<FocusPanelCharacter>(instantiator, pool, poolRoot, Template);
}
