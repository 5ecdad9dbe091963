using Kestra.Vantrel.Dialog;
using Kestra.Vantrel.Util;

// Unlike its siblings, this type is in the global namespace on purpose: its full name is fixed.

/// <summary>Mirrors or resizes parts of the dialogue box for lines that meet a condition.</summary>
public sealed class DialogConditionChangeScale : Component, IDisplayDialogListener
{
    [Authored] public DisplayCondition Condition;
    [Authored] public List<Transform> Transforms = [];
    [Authored] public Vector3 DefaultScale = Vector3.One;
    [Authored] public Vector3 MeetsConditionScale = new(-1, 1, 1);

    public void OnDisplayPayload(DisplayPayloadInfo evt, ISequenceQueue queue)
    {
        var value = Condition.MeetsCondition(evt) ? MeetsConditionScale : DefaultScale;
        foreach (var target in Transforms) target.LocalScale = value;
    }
}
