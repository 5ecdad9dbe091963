/*
 * Switches the listed objects on while the selector's valid character targets number at least one
 * and off otherwise, following that collection's change event between activation and deactivation.
 */
namespace Vell.Arena;

/// <summary>Shows objects only while the selector has targets.</summary>
public sealed class ActivateWhenTargetVisible : Component
{
    [Authored] internal TargetSelector targetSelector = null!;
    [Authored] internal List<SceneObject> ToActivate = [];

    protected override void Activated()
    {
        targetSelector.CurrentValidCharacterTargets.OnValueChanged += Refresh;
        // Applies the targets that are already there, without waiting for a change.
        Refresh();
    }

    protected override void Deactivated() => targetSelector.CurrentValidCharacterTargets.OnValueChanged -= Refresh;

    void Refresh()
    {
        bool hasTargets = targetSelector.CurrentValidCharacterTargets.Current.Count > 0;
        foreach (var sceneObject in ToActivate) sceneObject.SetActive(hasTargets);
    }
}
