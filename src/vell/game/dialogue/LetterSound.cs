using Vell.Game.Services;

namespace Vell.Game.Dialogue;

/// <summary>The patter of a text that is being written: every third letter is heard, none quite like the last.</summary>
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
