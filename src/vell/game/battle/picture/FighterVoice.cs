using Vell.Game.Services;

namespace Vell.Game.Battle;

/// <summary>What an alien lets be heard: its call when it begins an ability, and the blows that it takes.</summary>
public sealed class FighterVoice : Component
{
    internal const float Volume = .8f, CallVariation = .08f;
    const float BlowVariation = .06f;

    /// <summary>Shots and tiles bring sounds of their own.</summary>
    const float LightBlowVolume = .6f;

    [InjectOptional] readonly AudioPlayer? audioPlayer;

    [Authored] internal AudioClip? attack, lightBlow, heavyBlow, criticalBlow, blockedBlow, dodge;

    public void Call()
    {
        if (attack != null) audioPlayer?.PlayVaried(attack, CVXAudioClipType.Gameplay, Volume, CallVariation);
    }

    /// <summary>The blow meets air.</summary>
    public void Dodge()
    {
        if (dodge != null) audioPlayer?.PlayVaried(dodge, CVXAudioClipType.Gameplay, Volume, CallVariation);
    }

    /// <param name="modifier">What buffs made of the hit: above 1 it grew, below it shrank.</param>
    /// <param name="isStruck">By a fist, not by a shot.</param>
    public void TakeHit(float modifier, bool isStruck)
    {
        var clip = modifier > 1 ? criticalBlow : modifier < 1 ? blockedBlow : isStruck ? heavyBlow : lightBlow;
        if (clip != null) audioPlayer?.PlayVaried(clip, CVXAudioClipType.Gameplay, clip == lightBlow ? LightBlowVolume : 1, BlowVariation);
    }
}
