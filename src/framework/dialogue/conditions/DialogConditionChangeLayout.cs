/*
 * Picks one of two alignments for each displayed line and writes it to the listed layout groups.
 * The default is written as well, so a line that fails the condition undoes the change made by an
 * earlier one.
 */
using Kestra.Vantrel.Util;

namespace Kestra.Vantrel.Dialog;

/// <summary>Changes the alignment of layout groups for lines that meet a condition.</summary>
public sealed class DialogConditionChangeLayout : Component, IDisplayDialogListener
{
    [Authored] public DisplayCondition Condition;
    [Authored] public List<LayoutGroup> LayoutGroups = [];
    [Authored] public Alignment DefaultAnchor = Alignment.MiddleLeft;
    [Authored] public Alignment MeetsConditionAnchor = Alignment.MiddleRight;

    public void OnDisplayPayload(DisplayPayloadInfo evt, ISequenceQueue queue)
    {
        var value = Condition.MeetsCondition(evt) ? MeetsConditionAnchor : DefaultAnchor;
        foreach (var target in LayoutGroups) target.ChildAlignment = value;
    }
}
