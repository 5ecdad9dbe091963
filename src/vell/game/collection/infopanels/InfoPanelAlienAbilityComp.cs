using Vell.Game.Battle;

namespace Vell.Game.Collection;

/// <summary>One ability on an alien's page.</summary>
public sealed class InfoPanelAlienAbilityComp : Component
{
    /// <param name="Damage">0: it does none.</param>
    /// <param name="LockedReason">When it comes; empty: the alien has it.</param>
    public readonly record struct Config(string Name, string Description, int Damage, Sprite? Sprite, string LockedReason);

    /// <summary>A text that is wider takes two lines: in one its letters would be small.</summary>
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
