using Vell.Game.Battle;

namespace Vell.Game.Collection;

/// <summary>A row about one ability on an alien's page.</summary>
public sealed class InfoPanelAlienAbilityComp : Component
{
    /// <param name="Damage">0 if the ability does none.</param>
    /// <param name="LockedReason">When the alien learns the ability. Empty if it has learned it already.</param>
    public readonly record struct Config(string Name, string Description, int Damage, Sprite? Sprite, string LockedReason);

    /// <summary>A wider text is wrapped: on a single line it would be shrunk until it is hard to read.</summary>
    const float LongestLine = 900;

    [Authored] public Label nameText = null!;
    [Authored] public Label descriptionText = null!;
    [Authored] public Label damageText = null!;
    [Authored] public Image spriteImage = null!;
    [Authored] public Label lockedText = null!;

    public void Configure(Config config)
    {
        (nameText.Text, descriptionText.Text, spriteImage.Sprite) = (config.Name, config.Description, config.Sprite);
        descriptionText.Wrap = descriptionText.PreferredSize.X > LongestLine;
        damageText.Text = AbilityDescriptions.FormatDamage(config.Damage);
        bool isLocked = config.LockedReason.Length > 0;
        lockedText.Text = $"<sprite name=\"kit/icons/lock\"> {config.LockedReason}";
        lockedText.Object.SetActive(isLocked);
        spriteImage.Color = nameText.Color = Color.White.WithAlpha(isLocked ? .45f : 1);
    }
}
