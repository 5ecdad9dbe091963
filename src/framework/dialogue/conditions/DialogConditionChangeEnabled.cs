using Kestra.Vantrel.Util;

namespace Kestra.Vantrel.Dialog;

/// <summary>Enables parts of the dialogue box for lines that meet a condition and disables them for others, or the reverse.</summary>
public sealed class DialogConditionChangeEnabled : Component, IDisplayDialogListener
{
    [Authored] public DisplayCondition Condition;
    [Authored] public List<SceneObject> SceneObjects = [];
    [Authored] public List<Component> Components = [];

    /// <summary>Whether the parts are enabled if the line meets the condition. If false, they are enabled if it doesn't.</summary>
    [Authored] public bool MeetsConditionEnabled = true;

    public void OnDisplayPayload(DisplayPayloadInfo evt, ISequenceQueue queue)
    {
        bool shouldEnable = Condition.MeetsCondition(evt) == MeetsConditionEnabled;
        SceneObjects.SetAllActive(shouldEnable);
        foreach (var component in Components)
            if (component.Enabled != shouldEnable) component.Enabled = shouldEnable;
    }
}
