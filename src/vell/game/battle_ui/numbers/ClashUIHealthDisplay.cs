namespace Vell.Game.BattleUi;

/// <summary>Health as a number out of the full one.</summary>
public sealed class ClashUIHealthDisplay : Component
{
    [Authored] public Label currentHealthText = null!, maxHealthText = null!, slashText = null!;
    [Authored] public Animator healthDisplayAnimator = null!;

    public void SetMaxHealth(float health) => maxHealthText.Text = health.ToString();
    public void SetCurrentHealth(float health) => currentHealthText.Text = health.ToString();
    public void Shake() => healthDisplayAnimator.SetTrigger("Shake");
}
