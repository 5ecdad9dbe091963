using Kestra.Vantrel.Util;

namespace Kestra.Vantrel.Dialog;

/// <summary>Moves parts of the dialogue box to another parent or position among its children, for lines that meet a condition.</summary>
public sealed class DialogConditionChangeParent : Component, IDisplayDialogListener
{
    [Authored] public DisplayCondition Condition;
    [Authored] public List<Transform> Transforms = [];

    /// <summary>Null keeps the current parent.</summary>
    [Authored] public Transform? DefaultParent;

    /// <summary>A negative index keeps the current order.</summary>
    [Authored] public int DefaultSiblingIndex;
    [Authored] public Transform? MeetsConditionParent;
    [Authored] public int MeetsConditionSiblingIndex = 1;

    public void OnDisplayPayload(DisplayPayloadInfo evt, ISequenceQueue queue)
    {
        bool meetsCondition = Condition.MeetsCondition(evt);
        int index = meetsCondition ? MeetsConditionSiblingIndex : DefaultSiblingIndex;
        foreach (var transform in Transforms)
        {
            var parent = (meetsCondition ? MeetsConditionParent : DefaultParent) ?? transform.Parent;
            transform.SetParent(parent, keepWorldPlace: false);
            if (index >= 0 && parent != null) transform.SiblingIndex = Math.Min(index, parent.ChildCount - 1);
        }
    }
}
