namespace Vell.Game.Menu;

/// <summary>Shows who made the game. The list scrolls by itself, and the player can stop it with a finger or the mouse wheel.</summary>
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

    /// <summary>When the list scrolls on by itself.</summary>
    float resumeTime;

    protected override void InitializedThenEnabled()
    {
        Pause();
        scrollRect.VerticalPosition = 1;
    }

    protected override void LateFrame()
    {
        if (scrollRect.IsScrolling || scrollRect.Velocity.Length() > minimumVelocityTheshold) Pause();
        if (World.Time.UnscaledNow < resumeTime || scrollRect.VerticalPosition <= 0) return;
        float hiddenHeight = scrollRect.Content!.Rect.Height - ((UIRect)scrollRect.Transform).Rect.Height;
        if (hiddenHeight > 0) scrollRect.VerticalPosition = Math.Max(0, scrollRect.VerticalPosition - scrollSpeed * World.Time.Delta / hiddenHeight);
    }

    void Pause() => resumeTime = World.Time.UnscaledNow + timeBeforeResumeScroll;

    public sealed class Factory(DepthPanelServices services) : Factory<CreditsPanel>(services, Template)
    {
        public CreditsPanel Create(Action onClose) => Open(onClose);
    }
}
