/*
 * Plays a figure's one-shot animations as coroutines that end when the animation has completed.
 * The factory copies a template, puts the art inside it and hands over its settings and skeleton.
 * Each Play method then calls Initialize, starts its animation, raises a flag and polls it every
 * frame, until HandleAnimationEvent lowers it and, except after the transformation, starts an idle
 * loop. The skeleton must therefore be assigned before Initialized subscribes to it.
 */
using System.Collections;
using Vell.Game.Services;

namespace Vell.Game.Battle;

/// <summary>The hero or the rival in human form, who plays an intro, transforms into an alien, and returns to win or lose.</summary>
public sealed class VellCharacterIntroController : VantrelInitializableBehaviour
{
    const string TemplatePath = "Prefabs/Halvik/Combat/IntroBattleCharacter";
    const float TransformationActivationDelay = .8f, WinClipDelay = 1.2f;

    [InjectOptional] readonly AudioPlayer? _audioPlayer;

    [Authored] internal SceneObject artContainer = null!;
    SkeletonAnimation skeletalAnimation = null!;
    /// <summary>
    /// Each flag holds TryPlay's result, so a missing animation leaves it false and the waiting
    /// loop ends at once.
    /// </summary>
    bool introPlaying, transforming, losing, winning;

    public BattleIntroArtInfo BattleArtInfo { get; set; } = null!;

    public SkeletonAnimation SkeletalAnimation
    {
        get => skeletalAnimation;
        set => skeletalAnimation = value;
    }

    /// <summary>
    /// Subscribes to the playback that exists now. If the skeleton or its playback were replaced
    /// later, no completion would arrive and the coroutines would wait forever.
    /// </summary>
    protected override void Initialized() => skeletalAnimation.Playback.Completed += HandleAnimationEvent;

    // A figure may lack an animation. The coroutines below don't wait for it then, or the battle would hang.

    /// <summary>Plays the intro. The coroutine ends when the figure has arrived.</summary>
    public IEnumerator PlayIntro()
    {
        Initialize();
        introPlaying = TryPlay(BattleArtInfo.AnimationNameIntro);
        Play(BattleArtInfo.IntroClip);
        while (introPlaying) yield return null;
    }

    public IEnumerator PlayTransformation()
    {
        Initialize();
        transforming = TryPlay(BattleArtInfo.AnimationNameTransformation);
        // This delay passes even without an animation. One that ends after .5 s has already
        // cleared the flag, so the coroutine ends at .8 s, with the clip.
        yield return new WaitSeconds(TransformationActivationDelay);
        Play(BattleArtInfo.TransformationActivationClip);
        while (transforming) yield return null;
    }

    public IEnumerator PlayWin()
    {
        Initialize();
        winning = TryPlay(BattleArtInfo.AnimationNameWin);
        Play(BattleArtInfo.UntransformationClip);
        yield return new WaitSeconds(WinClipDelay);
        Play(BattleArtInfo.WinClip);
        while (winning) yield return null;
    }

    public IEnumerator PlayLose()
    {
        Initialize();
        losing = TryPlay(BattleArtInfo.AnimationNameLose);
        Play(BattleArtInfo.UntransformationClip);
        Play(BattleArtInfo.LoseClip);
        while (losing) yield return null;
    }

    /// <summary>Plays an animation once. Returns false if the figure doesn't have it.</summary>
    bool TryPlay(string animation)
    {
        if (!skeletalAnimation.Playback.Data.Has(animation)) return false;
        skeletalAnimation.Playback.Play(animation, loop: false);
        return true;
    }

    void Play(AudioClip? clip)
    {
        if (clip != null) _audioPlayer?.PlayClip(clip, CVXAudioClipType.Gameplay, volume: 1);
    }

    /// <summary>Called when an animation has completed.</summary>
    void HandleAnimationEvent(string animation)
    {
        // The flag limits the idle loop to a completion that PlayIntro is waiting for.
        if (introPlaying && animation == BattleArtInfo.AnimationNameIntro)
        {
            introPlaying = false;
            Loop(BattleArtInfo.AnimationNameIdle);
        }
        // Needs no flag check, as clearing twice is harmless and no loop follows.
        if (animation == BattleArtInfo.AnimationNameTransformation) transforming = false;
        if (losing && animation == BattleArtInfo.AnimationNameLose)
        {
            losing = false;
            Loop(BattleArtInfo.AnimationNameLoseIdle);
        }
        if (winning && animation == BattleArtInfo.AnimationNameWin)
        {
            winning = false;
            var idles = BattleArtInfo.AnimationNameWinIdle;
            // Without idles, no loop starts, but the flag is already cleared, so PlayWin still
            // ends.
            if (idles.Count > 0) Loop(idles[World.Random.Range(0, idles.Count)]);
        }
    }

    void Loop(string animation)
    {
        // An empty name means no idle. Other names aren't checked against the skeleton's data as
        // in TryPlay.
        if (animation.Length > 0) skeletalAnimation.Playback.Play(animation, loop: true);
    }

    public sealed class Factory(Instantiator instantiator, IAssetRetrievalService assetRetrievalService)
    {
        public VellCharacterIntroController Create(IWeakAssetReference assetReference)
        {
            var character = instantiator.Copy<VellCharacterIntroController>(TemplatePath);
            var art = instantiator.Copy(assetRetrievalService.LoadAssetFromWeakReference<SceneObject>(assetReference)!, character.artContainer.Transform);
            character.BattleArtInfo = art.GetInChildren<BattleIntroArtInfo>(includeInactive: true)!;
            character.skeletalAnimation = art.GetInChildren<SkeletonAnimation>(includeInactive: true)!;
            return character;
        }
    }
}
