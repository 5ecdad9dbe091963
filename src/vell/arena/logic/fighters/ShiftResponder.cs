using Vell.Framework.Localization;

namespace Vell.Arena;

/// <summary>Moves the targets one step and shows a word, even if they can't move.</summary>
public abstract class ShiftResponder : Component, IActionResponder
{
    const float TextSize = .5f;

    [Inject] readonly LocalizationHelper locHelper = null!;

    [Authored] public TargetSelector Target = null!;

    protected abstract int Steps { get; }
    protected abstract string TextId { get; }
    protected abstract TorkNumberDisplayType TextType { get; }

    public void DispatchEvent(IVantrelWrapper? extras)
    {
        foreach (var tork in Target.CurrentValidTorkTargets.Current)
        {
            tork.ShiftTork(Steps);
            // The type of meter only selects the colour of the word.
            tork.LiveInstance.Current?.TorkNumberDisplay.CreateText(
                locHelper.GetLocalizedString(TextId, "combat"), TextSize, TextType, CombatTorkMeterType.Stability);
        }
    }
}
