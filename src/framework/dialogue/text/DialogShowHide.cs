using Kestra.Vantrel.Util;

namespace Kestra.Vantrel.Dialog;

/// <summary>Switches the box on and off with its queue. Lines that the player can't tap away let touches through to what lies behind.</summary>
public sealed class DialogShowHide : VantrelInitializableBehaviour, IDisplayDialogListener
{
    [Authored] public CanvasGroup Group = null!;

    /// <summary>Takes the touches on such a line itself, or they would hit what it covers.</summary>
    [Authored] public SceneObject? Shield;

    [Inject] readonly DialogQueue queue = null!;

    public void OnDisplayPayload(DisplayPayloadInfo evt, ISequenceQueue queue) => Refresh();

    protected override void InitializedThenEnabled()
    {
        Refresh();
        queue.IsVisible.OnValueChanged += Refresh;
    }

    protected override void Deactivated() => queue.IsVisible.OnValueChanged -= Refresh;

    void Refresh()
    {
        if (!Group.IsAlive()) return;
        bool isVisible = queue.IsVisible.Current;
        Group.Alpha = isVisible ? 1 : 0;
        Group.BlocksRaycasts = Group.Interactable = isVisible && queue.LatestDisplayedPayload is { BlocksAdvancement: false };
        Shield?.SetActive(isVisible && queue.LatestDisplayedPayload is { BlocksAdvancement: true });
    }
}
