using Vell.Game.Services;

namespace Vell.Game.Dialogue;

/// <summary>The sound of a text that appears letter by letter. Every third letter plays it, each time with a slightly different pitch.</summary>
public sealed class LetterSound : Component
{
    const int Rest = 3;
    const float Variation = .05f;

    [InjectOptional] readonly AudioPlayer? audioPlayer;

    [Authored] public AudioClip clip = null!;
    [Authored] public float volume = 1;

    int letters;

    public void BeginLine(IVantrelWrapper? reason) => letters = 0;

    public void ShowLetter(IVantrelWrapper? reason)
    {
        if (letters++ % Rest == 0) audioPlayer?.PlayVaried(clip, CVXAudioClipType.Menu, volume, Variation);
    }
}
