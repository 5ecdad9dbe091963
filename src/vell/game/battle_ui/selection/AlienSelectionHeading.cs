/*
 * Fills the heading from the Config of a panel each time that panel is configured. The isSwap flag
 * picks the visible parts and the two localized texts, and the opponent, if there is one, supplies
 * the name and the type icon.
 */
using Vell.Framework.Localization;

namespace Vell.Game.BattleUi;

/// <summary>The heading of the alien selection: what to choose, and against which enemy.</summary>
public sealed class AlienSelectionHeading : VantrelInitializableBehaviour
{
    [Authored] public Label title = null!;
    [Authored] public SceneObject startParts = null!, swapParts = null!;

    /// <summary>The words before the enemy's name, and the name.</summary>
    [Authored] public Label enemyIntroduction = null!, enemyName = null!;
    [Authored] public Image enemyType = null!;

    [Inject] readonly LocalizationHelper localizationHelper = null!;
    [Inject] readonly IAssetRetrievalService assetRetrievalService = null!;

    public void Show(AlienSelectionPanel.Config config)
    {
        // Both groups are set on each call because panels are pooled: an instance that last opened
        // for a swap may next open before a battle.
        startParts.SetActive(!config.isSwap);
        swapParts.SetActive(config.isSwap);
        title.Text = GetText(config.isSwap ? "selection_swap_title" : "selection_title");
        enemyIntroduction.Text = GetText(config.isSwap ? "selection_enemy" : "selection_first_enemy");
        if (config.opponent is not { } enemy) return;
        enemyName.Text = enemy.Representation.LocalizedName;
        enemyType.Sprite = assetRetrievalService.LoadAssetFromWeakReference<Sprite>(enemy.Representation.AlienBase.AlienTypeSprite);
    }

    string GetText(string key) => localizationHelper.GetLocalizedString(key, nameof(LocalizedTextCategory.combat));
}
