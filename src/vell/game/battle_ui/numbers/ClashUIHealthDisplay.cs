/*
 * Writes the given values straight to the labels and stores none, so callers must report each
 * change.
 */
namespace Vell.Game.BattleUi;

/// <summary>Shows the current and the full health as numbers.</summary>
public sealed class ClashUIHealthDisplay : Component
{
    [Authored] public Label currentHealthText = null!, maxHealthText = null!, slashText = null!;
    [Authored] public Animator healthDisplayAnimator = null!;

    /// <summary>
    /// Neither rounds nor fixes the culture: 12.5 may read 12,5.
    /// </summary>
    public void SetMaxHealth(float health) => maxHealthText.Text = health.ToString();
    public void SetCurrentHealth(float health) => currentHealthText.Text = health.ToString();
    public void Shake() => healthDisplayAnimator.SetTrigger("Shake");
}
