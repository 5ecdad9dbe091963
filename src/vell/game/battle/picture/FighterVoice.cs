namespace Vell.Game.Battle;

/// <summary>The call with which an alien begins an ability.</summary>
public sealed class FighterVoice : Component
{
    const float Volume = .8f;

    [InjectOptional] readonly AudioPlayer? audioPlayer;

    [Authored] internal AudioClip? attack;

    public void Call()
    {
        if (attack != null) audioPlayer?.PlayClip(attack, CVXAudioClipType.Gameplay, Volume);
    }
}
