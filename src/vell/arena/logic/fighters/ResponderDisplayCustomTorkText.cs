using Vell.Framework.Localization;

namespace Vell.Arena;

/// <summary>Shows a word beside the targets.</summary>
public sealed class ResponderDisplayCustomTorkText : Component, IActionResponder
{
    [Inject] readonly LocalizationHelper locHelper = null!;

    [Authored] public TargetSelector toDisplay = null!;
    [Authored] public string stringVal = "[Enter Localized ID]";
    [Authored] public float normalizedSize = .5f;

    /// <summary>Whether the word looks like the numbers of <see cref="meterType"/>, instead of having <see cref="color"/>.</summary>
    [Authored] public bool useMeterTypeForTextStyle;
    [Authored] public Color color = Color.White;

    /// <summary>The outline and shadow that go with <see cref="color"/>. Null for the usual ones.</summary>
    [Authored] public TextStyle? material;
    [Authored] public TorkNumberDisplayType numberType;
    [Authored] public CombatTorkMeterType meterType;

    public void DispatchEvent(IVantrelWrapper? extras)
    {
        foreach (var tork in toDisplay.CurrentValidTorkTargets.Current)
            tork.LiveInstance.Current?.TorkNumberDisplay.CreateText(
                locHelper.GetLocalizedString(stringVal, "combat"), normalizedSize, numberType, meterType,
                useMeterTypeForTextStyle ? null : color, material);
    }
}
