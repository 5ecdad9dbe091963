using Vell.Game.Board;

namespace Vell.Arena;

/// <summary>Shows objects in a shot once the turn's time runs short, and keeps them visible until the shot is shown again.</summary>
public sealed class EnableWhenTimerIsBeneathValue : Component, IBoutViewLifetimeListener
{
    [Authored] public float TimeThresholdNormalized = .4f;
    [Authored] public List<SceneObject> ToEnable = [];

    ITimeLeftNormalized? timeLeftNormalized;
    bool isTriggered;

    public void BoutViewActivating(IBoutViewInfo info)
    {
        timeLeftNormalized = info.TimeInfo;
        isTriggered = false;
        Refresh();
        if (timeLeftNormalized != null) timeLeftNormalized.TimeLeftNormalized.OnValueChanged += Refresh;
    }

    public void BoutViewDeactivated(IBoutViewInfo info)
    {
        if (timeLeftNormalized != null) timeLeftNormalized.TimeLeftNormalized.OnValueChanged -= Refresh;
        timeLeftNormalized = null;
    }

    void Refresh()
    {
        isTriggered |= timeLeftNormalized?.TimeLeftNormalized.Current < TimeThresholdNormalized;
        foreach (var sceneObject in ToEnable) sceneObject.SetActive(isTriggered);
    }
}
