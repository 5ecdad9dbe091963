using Vell.Game.Battle;

namespace Vell.Game.Collection;

/// <summary>One ability on an alien's page.</summary>
public sealed class InfoPanelAlienAbilityComp : Component
{
    /// <param name="Description">What it does; of a locked one, when it comes.</param>
    /// <param name="Damage">0: it does none.</param>
    public readonly record struct Config(string Name, string Description, int Damage, Sprite? Sprite, bool IsLocked);

    [Authored] public Label nameText = null!;
    [Authored] public Label descriptionText = null!;
    [Authored] public Label damageText = null!;
    [Authored] public Image spriteImage = null!;
    [Authored] public SceneObject lockedSign = null!;

    public void Configure(Config config)
    {
        (nameText.Text, descriptionText.Text, spriteImage.Sprite) = (config.Name, config.Description, config.Sprite);
        damageText.Text = AbilityDescriptions.ShowDamage(config.Damage);
        lockedSign.SetActive(config.IsLocked);
        spriteImage.Color = nameText.Color = Color.White.WithAlpha(config.IsLocked ? .45f : 1);
    }
}
