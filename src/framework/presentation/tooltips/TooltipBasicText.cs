/*
 * Fills three text slots from the payload on activation and empties them on deactivation, with
 * both paths going through the same helper, where a null text means that the slot is absent.
 */
namespace Vell.Framework.Presentation;

/// <summary>
/// Shows title, description and source. If the payload doesn't have one of them, the object whose field ends with "Comp" is hidden.
/// </summary>
public sealed class TooltipBasicText : Component, ITooltipLifetimeListener
{
    [Authored] public SceneObject? TitleTextComp;
    [Authored] public Label? TitleText;
    [Authored] public SceneObject? DescriptionTextComp;
    [Authored] public Label? DescriptionText;
    [Authored] public SceneObject? SourceTextComp;
    [Authored] public Label? SourceText;

    public void TooltipActivated(TooltipWindow.Config config)
    {
        var payload = config.Payload;
        Show(TitleTextComp, TitleText, payload.TryResolve<TooltipLocalizedTitleText>(out var title, optional: true) ? title.Text : null);
        Show(DescriptionTextComp, DescriptionText,
            payload.TryResolve<TooltipLocalizedDescriptionText>(out var description, optional: true) ? description.Text : null);
        Show(SourceTextComp, SourceText, payload.TryResolve<TooltipLocalizedSourceText>(out var source, optional: true) ? source.Text : null);
    }

    public void TooltipDeactivated()
    {
        // The window returns to a pool, so its texts are removed here rather than left in place
        // until the next activation.
        Show(TitleTextComp, TitleText, text: null);
        Show(DescriptionTextComp, DescriptionText, text: null);
        Show(SourceTextComp, SourceText, text: null);
    }

    static void Show(SceneObject? part, Label? label, string? text)
    {
        // Only null hides the part: an empty string leaves it active with a blank label. Label and
        // part are handled independently, so either may be unassigned.
        if (label != null) label.Text = text ?? "";
        part?.SetActive(text != null);
    }
}
