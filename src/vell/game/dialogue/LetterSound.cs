using Vell.Game.Services;

namespace Vell.Game.Dialogue;

/// <summary>The sound of a text that appears letter by letter. Every third letter plays it, each time with a slightly different pitch.</summary>
public sealed class LetterSound : Component
{
    const int LettersPerSound = 3;
    const float PitchVariation = .05f;

    [InjectOptional] readonly AudioPlayer? audioPlayer;

    [Authored] public AudioClip clip = null!;
    [Authored] public float volume = 1;

    int letterCount;

    public void BeginLine(IVantrelWrapper? payload) => letterCount = 0;

    public void ShowLetter(IVantrelWrapper? payload)
    {
        if (letterCount++ % LettersPerSound == 0) audioPlayer?.PlayVaried(clip, CVXAudioClipType.Menu, volume, PitchVariation);
    }
}
