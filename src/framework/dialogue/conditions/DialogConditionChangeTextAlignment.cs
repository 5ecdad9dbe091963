/*
 * Aligns the listed text boxes anew for each displayed line, depending on whether the line meets
 * the condition.
 */
using Kestra.Vantrel.Util;

namespace Kestra.Vantrel.Dialog;

/// <summary>Changes the alignment of texts for lines that meet a condition.</summary>
public sealed class DialogConditionChangeTextAlignment : Component, IDisplayDialogListener
{
    [Authored] public DisplayCondition Condition;
    [Authored] public List<Label> TextBoxes = [];
    [Authored] public TextAlign DefaultAlignment = TextAlign.Left;
    [Authored] public TextAlign MeetsConditionAlignment = TextAlign.Right;

    public void OnDisplayPayload(DisplayPayloadInfo evt, ISequenceQueue queue)
    {
        // Both cases need a value, because the boxes keep the alignment of the previous line until
        // another is written.
        var value = Condition.MeetsCondition(evt) ? MeetsConditionAlignment : DefaultAlignment;
        foreach (var target in TextBoxes) target.Align = value;
    }
}
