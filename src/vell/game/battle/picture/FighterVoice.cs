using Vell.Game.Services;

namespace Vell.Game.Battle;

/// <summary>The sounds of an alien: its call when it starts an ability, and the hits that it takes.</summary>
public sealed class FighterVoice : Component
{
    internal const float Volume = .8f, CallVariation = .08f;
    const float BlowVariation = .06f;

    /// <summary>Light hits are quieter, because shots and tiles have sounds of their own.</summary>
    const float LightBlowVolume = .6f;

    [InjectOptional] readonly AudioPlayer? audioPlayer;

    [Authored] internal AudioClip? attack, lightBlow, heavyBlow, criticalBlow, blockedBlow, dodge;

    public void Call()
    {
        if (attack != null) audioPlayer?.PlayVaried(attack, CVXAudioClipType.Gameplay, Volume, CallVariation);
    }

    /// <summary>Plays the sound of a hit that misses.</summary>
    public void Dodge()
    {
        if (dodge != null) audioPlayer?.PlayVaried(dodge, CVXAudioClipType.Gameplay, Volume, CallVariation);
    }

    /// <param name="modifier">The factor by which buffs have changed the damage.</param>
    /// <param name="isMelee">Whether the hit was a melee attack and not a shot.</param>
    public void TakeHit(float modifier, bool isMelee)
    {
        var clip = modifier > 1 ? criticalBlow : modifier < 1 ? blockedBlow : isMelee ? heavyBlow : lightBlow;
        if (clip != null) audioPlayer?.PlayVaried(clip, CVXAudioClipType.Gameplay, clip == lightBlow ? LightBlowVolume : 1, BlowVariation);
    }
}
