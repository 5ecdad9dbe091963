namespace Vell.Arena;

/// <summary>Shows things only while the logic concerns anybody.</summary>
public sealed class ActivateWhenTargetVisible : Component
{
    [Authored] internal TargetSelector targetSelector = null!;
    [Authored] internal List<SceneObject> ToActivate = [];

    protected override void Activated()
    {
        targetSelector.CurrentValidCharacterTargets.OnValueChanged += Refresh;
        Refresh();
    }

    protected override void Deactivated() => targetSelector.CurrentValidCharacterTargets.OnValueChanged -= Refresh;

    void Refresh()
    {
        bool hasTargets = targetSelector.CurrentValidCharacterTargets.Current.Count > 0;
        foreach (var shown in ToActivate) shown.SetActive(hasTargets);
    }
}
