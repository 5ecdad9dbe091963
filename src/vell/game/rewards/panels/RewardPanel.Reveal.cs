using System.Collections;
using Vell.Framework.Localization;
using Vell.Game.Services;

namespace Vell.Game.Rewards;

// Reveals an alien or a hero: a flash, the figure, its name, its stars one by one, and finally its voice.
public sealed partial class RewardPanel
{
    /// <summary>States of the animators.</summary>
    internal const string FadedIn = "FadedIn", FadedOut = "FadedOut", FadeIn = "FadeIn", FadeOut = "FadeOut", Empty = "EmptyAnimation", Leap = "RewardLeap";

    const float StarSpacing = 146, StarArcHeight = 5;

    /// <summary>The pitch rises by this factor with each of the first three stars.</summary>
    const float WholeTone = 1.1225f;

    [Authored] public UIRect StarRect = null!;

    /// <summary>Where the figures of heroes and aliens stand.</summary>
    [Authored] public UIRect CharacterFullScreenRewardArea = null!;
    [Authored] public UIRect TorkFullScreenRewardArea = null!;
    [Authored] public SceneObject WhiteFade = null!;
    [Authored] public Animator CharacterWhiteFadeAnimator = null!;
    [Authored] public Animator CharacterRewardBackgroundAnimator = null!;
    [Authored] public Animator RevealAnimator = null!;
    [Authored] public CanvasGroup CharacterRewardCanvasGroup = null!;
    [Authored] public CanvasGroup NameplateCanvasGroup = null!;
    [Authored] public Label nameTextMesh = null!;
    [Authored] public Label titleText = null!;
    [Authored] public Image typeImage = null!;

    /// <summary>Asks the player to tap to continue.</summary>
    [Authored] public SceneObject tapToContinue = null!;

    /// <summary>Headings in front of everything else, which name the kind of a new item: one each for crystals, heroes and aliens.</summary>
    [Authored] public SceneObject[] Headings = [];
    [Authored] public List<UIParticles> PlayOnCharacterReveal = [];
    [Authored] public List<UIParticles> PlayOnCharacterEmote = [];
    [Authored] public List<UIParticles> StopOnCharacterSlideIn = [];
    [Authored] public List<UIParticles> PlayOnCharacterSlideOut = [];
    [Authored] public AudioClip? BeamLoop;
    [Authored] public AudioClip? Star1to3;
    [Authored] public AudioClip? Star4;
    [Authored] public AudioClip? Star5;

    /// <summary>A duration in seconds, in spite of its name.</summary>
    [Authored] public float characterSlideSpeed = 1;
    [Authored] public float fadeInAnimationTime = .5f;

    /// <summary>The delay after each star, in seconds.</summary>
    [Authored] public Curve starDelayCurve = new();

    [Inject] readonly StarPool starPool = null!;
    [Inject] readonly IAssetRetrievalService assetRetrieval = null!;

    [Inject] readonly LocalizationHelper localizationHelper = null!;
    [Inject] readonly IReadableInventory inventory = null!;

    readonly List<Transform> stars = [];
    FillableSlotAvatarSkeleton? figure;

    public void AdvanceReveal()
    {
        if (tapToContinue.IsActive) tapToContinue.SetActive(false);
        else SpeedUp();
    }

    void PrepareReveal(bool skipWhiteFadeIn)
    {
        WhiteFade.SetActive(!skipWhiteFadeIn);
        CharacterWhiteFadeAnimator.Play(skipWhiteFadeIn ? FadedOut : FadedIn);
        // Applies the state at once, because the first frame would otherwise be all white.
        CharacterWhiteFadeAnimator.Evaluate(0);
        if (reward is SelectableLootWrapper) CharacterRewardBackgroundAnimator.Play(FadedOut);
        else CharacterRewardBackgroundAnimator.Play(FadeIn, normalizedTime: 1);
        nameTextMesh.Text = reward.LocalizedName;
        titleText.Text = sold ? localizationHelper.GetLocalizedString("panel_reward_copy", "menu") : TitleOf(reward);
        var type = (reward as IAlienTypeProvider)?.CurrentType;
        typeImage.Object.SetActive(type != null);
        if (type != null) typeImage.Sprite = assetRetrieval.LoadAssetFromWeakReference<Sprite>(type.AlienTypeImage);
        NameplateCanvasGroup.Alpha = 0;
        int kind = reward switch { SelectableLootWrapper => 0, SelectableCharacterWrapper => 1, _ => 2 };
        for (int i = 0; i < Headings.Length; i++) Headings[i].SetActive(i == kind && !sold && !WasKnown(reward));
    }

    IEnumerator Reveal()
    {
        var (area, entranceState, exitState) = reward is SelectableAlienWrapper
            ? (TorkFullScreenRewardArea, "TorkRewardAnimationIn", "TorkRewardAnimationOut")
            : (CharacterFullScreenRewardArea, "CharacterRewardAnimationIn", "CharacterRewardAnimationOut");
        using var beam = audioPlayer.PlayLoopingClip(BeamLoop, CVXAudioClipType.Menu, .5f);
        WhiteFade.SetActive(true);
        Play(PlayOnCharacterReveal);
        figure = assetService.CreateSkeletonAvatar(reward, area)!;
        // The screen stays white until the art is there.
        while (!figure.FullyLoaded) yield return null;
        figure.FadeGroup.Alpha = 1;
        yield return RunFor(fadeInAnimationTime, progress => CharacterWhiteFadeAnimator.Play(FadeOut, normalizedTime: progress));
        WhiteFade.SetActive(false);

        yield return PlayThrough(entranceState);
        var playback = figure.SkeletonImage is { Data: not null } image ? image.Playback : null;
        playback?.Play("win", loop: true);
        yield return RunFor(characterSlideSpeed, progress => NameplateCanvasGroup.Alpha = progress);
        foreach (var particles in StopOnCharacterSlideIn) particles.Stop();
        yield return ShowStars();
        Play(PlayOnCharacterEmote);
        if (playback != null) PlayVoice(playback.Data.BodyType);
        if (playback != null && reward is SelectableAlienWrapper) yield return Emote(playback);
        // Waits for a tap, so that nobody misses the new figure: neither players who look away nor those who only sped up its entrance.
        tapToContinue.SetActive(true);
        while (tapToContinue.IsActive) yield return null;

        Play(PlayOnCharacterSlideOut);
        RevealAnimator.Play(exitState);
        yield return RunFor(characterSlideSpeed, progress =>
        {
            NameplateCanvasGroup.Alpha = CharacterRewardCanvasGroup.Alpha = 1 - progress;
            CharacterRewardBackgroundAnimator.Play(FadeOut, normalizedTime: progress);
            RevealAnimator.Speed = speedMultiplier;
        });
        ClearReveal();
    }

    IEnumerator ShowStars()
    {
        for (int n = 1; n <= CurrentTier; n++)
        {
            var star = starPool.Spawn();
            star.SetParent(StarRect, keepWorldPlace: false);
            stars.Add(star);
            float fromMiddle = n - (CurrentTier + 1) / 2f;
            star.LocalPosition = new(fromMiddle * StarSpacing, -fromMiddle * fromMiddle * StarArcHeight, 0);
            var (clip, volume) = n switch { <= 3 => (Star1to3, .5f), 4 => (Star4, .8f), 5 => (Star5, 1), _ => (null, 0) };
            if (clip != null) audioPlayer.PlayClip(clip, CVXAudioClipType.Menu, volume, pitch: n <= 3 ? MathF.Pow(WholeTone, n - 1) : 1);
            yield return RunFor(starDelayCurve.Evaluate(n));
        }
    }

    IEnumerator Emote(Skeleton alien)
    {
        RevealAnimator.Play(Leap);
        // Aliens differ in their animations, but all have "Idle".
        string emote = Array.Find(["Buff", "AreaAttack"], alien.Data.Has) ?? "Idle";
        var animation = alien.Play(emote, loop: false);
        while (!animation.IsComplete || RevealAnimator.NormalizedTime() < 1)
        {
            alien.TimeScale = RevealAnimator.Speed = speedMultiplier;
            yield return null;
        }
        alien.TimeScale = 1;
    }

    IEnumerator PlayThrough(string state)
    {
        RevealAnimator.Play(state);
        while (RevealAnimator.IsInState(state) && RevealAnimator.NormalizedTime() < 1)
        {
            RevealAnimator.Speed = speedMultiplier;
            yield return null;
        }
    }

    void ClearReveal()
    {
        tapToContinue.SetActive(false);
        foreach (var particles in PlayOnCharacterReveal) particles.Stop();
        foreach (var particles in PlayOnCharacterEmote) particles.Stop();
        foreach (var particles in PlayOnCharacterSlideOut) particles.Stop();
        if (figure.IsAlive()) figure.ReturnToPool();
        figure = null;
        foreach (var star in stars) starPool.Despawn(star);
        stars.Clear();
        CharacterRewardCanvasGroup.Alpha = 1;
        RevealAnimator.Speed = 1;
        RevealAnimator.Play(Empty);
    }

    /// <summary>Plays the voice that all aliens of this build share, with a slightly random pitch.</summary>
    void PlayVoice(string build)
    {
        string voice = build == "human" ? "hero" : build;
        if (World.Resources.TryLoad<AudioClip>($"audio/effects/{voice}_win") is { } clip) audioPlayer.PlayVaried(clip, CVXAudioClipType.Menu, .8f, .08f);
    }

    string TitleOf(ISelectableElement element) => element switch
    {
        SelectableAlienWrapper alien => localizationHelper.GetTitle(alien.AlienInstance.Representation.AlienBase),
        SelectableCharacterWrapper hero => localizationHelper.GetTitle(hero.CharacterInstance.Representation.CharacterBase),
        _ => "",
    };

    /// <summary>Whether the player already had this hero or alien, perhaps with fewer stars. The inventory is sorted by when items were added.</summary>
    bool WasKnown(ISelectableElement element) => element switch
    {
        SelectableAlienWrapper { AlienInstance: var alien } =>
            inventory.GetAllAliens().FirstOrDefault(other => other.Representation.AlienBase == alien.Representation.AlienBase) is { } first && first != alien,
        SelectableCharacterWrapper { CharacterInstance: var hero } =>
            inventory.GetAllCharacters().FirstOrDefault(other => other.Representation.CharacterBase == hero.Representation.CharacterBase) is { } first && first != hero,
        _ => false,
    };

    static void Play(List<UIParticles> effects)
    {
        foreach (var particles in effects) particles.Play();
    }
}
