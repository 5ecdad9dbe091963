using Kestra.Vantrel.Util;

namespace Kestra.Vantrel.Dialog;

/// <summary>Switches parts of the box on for some lines and off for others.</summary>
public sealed class DialogConditionChangeEnabled : Component, IDisplayDialogListener
{
    [Authored] public DisplayCondition Condition;
    [Authored] public List<SceneObject> SceneObjects = [];
    [Authored] public List<Component> Components = [];
    [Authored] public bool MeetsConditionEnabled = true;

    public void OnDisplayPayload(DisplayPayloadInfo evt, ISequenceQueue queue)
    {
        bool wanted = Condition.MeetsCondition(evt) == MeetsConditionEnabled;
        SceneObjects.SetAllActive(wanted);
        foreach (var component in Components)
            if (component.Enabled != wanted) component.Enabled = wanted;
    }
}
