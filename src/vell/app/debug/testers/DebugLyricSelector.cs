namespace Vell.App.Debug;

/// <summary>Shows a random line of its list.</summary>
public sealed class DebugLyricSelector : Component
{
    [Authored] public List<string> Lyrics = [];
    [Authored] public Label Text = null!;

    protected override void Start()
    {
        if (Lyrics.Count > 0) Text.Text = Lyrics[World.Random.Range(0, Lyrics.Count)];
    }
}
