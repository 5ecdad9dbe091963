/*
 * Gives each sound of the battle its own method, which picks the clip, the audio group and the
 * volume. The single sounds go through Play, which does nothing if the clip or the audio player is
 * missing. The low health alarm is the exception: it loops, and the caller ends it through the
 * lens that it gets.
 */
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.BattleUi;

/// <summary>The battle's sounds. Without an audio player, as in simulated battles, it is silent.</summary>
public sealed class MatchSoundManager : VantrelInitializableBehaviour
{
    /// <summary>
    /// Null where no audio player is bound. Every use has to allow for that, as the callers don't
    /// check.
    /// </summary>
    [InjectOptional] readonly AudioPlayer? audioPlayer;

    /// <summary>
    /// A clip that a scene leaves unset is null, and Play then skips its sound.
    /// </summary>
    [Authored] public AudioClip? transformClip, doorOpenClip, doorCloseClip, timerBeepClip, timerBeepClip2;
    [Authored] public AudioClip? techniqueUseClip, knockbackFailClip, knockbackSuccessClip;
    [Authored] public AudioClip? rushForwardClip, rushForwardClipHard, rushBackClip, rushBackClipHard;
    [Authored] public AudioClip? gaugeFilled, matchScoreIncreaseClip, hpAlarm, normalEnemyIntro, bossEnemyIntro;

    public void PlayTransform() => Play(transformClip, CVXAudioClipType.Gameplay);
    /// <summary>
    /// The four rush sounds and the filled gauge play at half volume, the other single sounds at
    /// the default of 1.
    /// </summary>
    public void RushForward() => Play(rushForwardClip, CVXAudioClipType.Gameplay, .5f);
    public void RushForwardHard() => Play(rushForwardClipHard, CVXAudioClipType.Gameplay, .5f);
    public void RushBack() => Play(rushBackClip, CVXAudioClipType.Gameplay, .5f);
    public void RushBackHard() => Play(rushBackClipHard, CVXAudioClipType.Gameplay, .5f);
    public void GaugeFilled() => Play(gaugeFilled, CVXAudioClipType.Gameplay, .5f);
    public void PlayMetalDoorOpen() => Play(doorOpenClip, CVXAudioClipType.GameplayPassive);
    public void PlayMetalDoorClose() => Play(doorCloseClip, CVXAudioClipType.GameplayPassive);
    public void PlayTimerBeep() => Play(timerBeepClip, CVXAudioClipType.GameplayPassive);
    public void PlayTimerBeep2() => Play(timerBeepClip2, CVXAudioClipType.GameplayPassive);
    public void PlayKnockbackFail() => Play(knockbackFailClip, CVXAudioClipType.GameplayPassive);
    public void PlayKnockbackSuccess() => Play(knockbackSuccessClip, CVXAudioClipType.Gameplay);
    public void PlayMatchScoreIncrease() => Play(matchScoreIncreaseClip, CVXAudioClipType.Gameplay);
    public void PlayUseTechniqueClip() => Play(techniqueUseClip, CVXAudioClipType.Gameplay);
    public void PlayNormalEnemyIntro() => Play(normalEnemyIntro, CVXAudioClipType.Gameplay);
    public void PlayBossEnemyIntro() => Play(bossEnemyIntro, CVXAudioClipType.Gameplay);

    /// <summary>Sounds until the lens is finished.</summary>
    public Lens CreateLowHpLoop() => audioPlayer?.PlayLoopingClip(hpAlarm, CVXAudioClipType.GameplayPassive, .4f) ?? new Lens();

    /// <summary>
    /// The shared path of all sounds that play once. The caller gets nothing back, so it can't stop
    /// a sound that has begun.
    /// </summary>
    void Play(AudioClip? clip, CVXAudioClipType group, float volume = 1)
    {
        if (clip != null) audioPlayer?.PlayClip(clip, group, volume);
    }
}
