/*
 * Sets the pivot of the listed rectangles whenever a line is displayed, to one of two authored
 * values.
 */
using Kestra.Vantrel.Util;

namespace Kestra.Vantrel.Dialog;

/// <summary>Changes the pivots of rectangles for lines that meet a condition.</summary>
public sealed class DialogConditionChangePivot : Component, IDisplayDialogListener
{
    [Authored] public DisplayCondition Condition;
    [Authored] public List<UIRect> Rects = [];
    /// <summary>
    /// Both pivots start at the centre, so the condition makes no difference until one is changed.
    /// </summary>
    [Authored] public Vector2 DefaultPivot = new(.5f);
    [Authored] public Vector2 MeetsConditionPivot = new(.5f);

    public void OnDisplayPayload(DisplayPayloadInfo evt, ISequenceQueue queue)
    {
        var value = Condition.MeetsCondition(evt) ? MeetsConditionPivot : DefaultPivot;
        foreach (var target in Rects) target.Pivot = value;
    }
}
