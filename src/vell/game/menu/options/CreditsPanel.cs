using System.Collections;

namespace Vell.Game.Menu;

/// <summary>Shows who made the game. The list scrolls by itself, and the player can stop it with a finger.</summary>
public sealed class CreditsPanel : DepthPanel
{
    internal const string Template = "Prefabs/UI/CreditsPanel";

    [Authored] public ScrollView scrollRect = null!;

    /// <summary>In units per second.</summary>
    [Authored] public float scrollSpeed = 60;

    /// <summary>Seconds for which the list rests after the player has moved it.</summary>
    [Authored] public float timeBeforeResumeScroll = 3;

    /// <summary>In units per second. The list rests as soon as it moves more slowly than this.</summary>
    [Authored] public float minimumVelocityTheshold = 10;

    Routine? scrollPause;

    protected override void Initialized()
    {
        base.Initialized();
        scrollRect.OnDragBegan += () => StopRoutine(scrollPause);
        scrollRect.OnDragEnded += () => StartRoutine(ref scrollPause, Pause());
    }

    protected override void InitializedThenEnabled()
    {
        StartRoutine(ref scrollPause, Pause());
        scrollRect.VerticalPosition = 1;
    }

    protected override void LateFrame()
    {
        if (scrollRect.IsDragging || scrollPause is { IsRunning: true } || scrollRect.VerticalPosition <= 0) return;
        float hiddenHeight = scrollRect.Content!.Rect.Height - ((UIRect)scrollRect.Transform).Rect.Height;
        if (hiddenHeight > 0) scrollRect.VerticalPosition = Math.Max(0, scrollRect.VerticalPosition - scrollSpeed * World.Time.Delta / hiddenHeight);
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
