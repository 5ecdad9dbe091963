using Kestra.Vantrel.Util;

namespace Kestra.Vantrel.Dialog;

/// <summary>Hangs parts of the box somewhere else, or in another order, for some lines.</summary>
public sealed class DialogConditionChangeParent : Component, IDisplayDialogListener
{
    [Authored] public DisplayCondition Condition;
    [Authored] public List<Transform> Transforms = [];

    /// <summary>Null: they stay where they hang.</summary>
    [Authored] public Transform? DefaultParent;

    /// <summary>Negative: their order stays.</summary>
    [Authored] public int DefaultSiblingIndex;
    [Authored] public Transform? MeetsConditionParent;
    [Authored] public int MeetsConditionSiblingIndex = 1;

    public void OnDisplayPayload(DisplayPayloadInfo evt, ISequenceQueue queue)
    {
        bool met = Condition.MeetsCondition(evt);
        int index = met ? MeetsConditionSiblingIndex : DefaultSiblingIndex;
        foreach (var transform in Transforms)
        {
            var parent = (met ? MeetsConditionParent : DefaultParent) ?? transform.Parent;
            transform.SetParent(parent, keepWorldPlace: false);
            if (index >= 0 && parent != null) transform.SiblingIndex = Math.Min(index, parent.ChildCount - 1);
        }
    }
}
