using Kestra.Vantrel.Util;

namespace Kestra.Vantrel.Dialog;

/// <summary>Shows the box while its queue is visible. During lines that can't be tapped away, touches reach everything around the box.</summary>
public sealed class DialogShowHide : VantrelInitializableBehaviour, IDisplayDialogListener
{
    [Authored] public CanvasGroup Group = null!;

    /// <summary>Blocks touches on the box during lines that can't be tapped away: they would otherwise hit what the box covers.</summary>
    [Authored] public SceneObject? Shield;

    [Inject] readonly DialogQueue dialogQueue = null!;

    public void OnDisplayPayload(DisplayPayloadInfo evt, ISequenceQueue queue) => Refresh();

    protected override void InitializedThenEnabled()
    {
        Refresh();
        dialogQueue.IsVisible.OnValueChanged += Refresh;
    }

    protected override void Deactivated() => dialogQueue.IsVisible.OnValueChanged -= Refresh;

    void Refresh()
    {
        if (!Group.IsAlive()) return;
        bool isVisible = dialogQueue.IsVisible.Current;
        Group.Alpha = isVisible ? 1 : 0;
        Group.BlocksRaycasts = Group.Interactable = isVisible && dialogQueue.LatestDisplayedPayload is { BlocksAdvancement: false };
        Shield?.SetActive(isVisible && dialogQueue.LatestDisplayedPayload is { BlocksAdvancement: true });
    }
}
