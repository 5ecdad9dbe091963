using System.Collections;

namespace Vell.Game.Menu;

/// <summary>Who made the game. The list rolls by itself; the player may stop it with a finger.</summary>
public sealed class CreditsPanel : DepthPanel
{
    internal const string Template = "Prefabs/UI/CreditsPanel";

    [Authored] public ScrollView scrollRect = null!;

    /// <summary>Units per second.</summary>
    [Authored] public float scrollSpeed = 60;

    /// <summary>Seconds that the list rests after it was moved.</summary>
    [Authored] public float timeBeforeResumeScroll = 3;
    [Authored] public float minimumVelocityTheshold = 10;

    Routine? scrollpaused;

    protected override void Initialized()
    {
        base.Initialized();
        scrollRect.OnDragBegan += () => StopRoutine(scrollpaused);
        scrollRect.OnDragEnded += () => StartRoutine(ref scrollpaused, Pause());
    }

    protected override void InitializedThenEnabled()
    {
        StartRoutine(ref scrollpaused, Pause());
        scrollRect.VerticalPosition = 1;
    }

    protected override void LateFrame()
    {
        if (scrollRect.IsDragging || scrollpaused is { IsRunning: true } || scrollRect.VerticalPosition <= 0) return;
        float hidden = scrollRect.Content!.Rect.Height - ((UIRect)scrollRect.Transform).Rect.Height;
        if (hidden > 0) scrollRect.VerticalPosition = Math.Max(0, scrollRect.VerticalPosition - scrollSpeed * World.Time.Delta / hidden);
    }

    IEnumerator Pause()
    {
        while (scrollRect.Velocity.Length() > minimumVelocityTheshold) yield return null;
        yield return new WaitRealSeconds(timeBeforeResumeScroll);
    }

    public sealed class Factory(DepthPanelServices services) : Factory<CreditsPanel>(services, Template)
    {
        public CreditsPanel Create(Action onClose) => Open(onClose);
    }
}
