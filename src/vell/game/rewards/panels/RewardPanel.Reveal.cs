using System.Collections;
using Vell.Framework.Localization;
using Vell.Game.Services;

namespace Vell.Game.Rewards;

// An alien or hero comes to life: a flash, the figure, its name, its stars one by one, and what it has to say.
public sealed partial class RewardPanel
{
    internal const string FadedIn = "FadedIn", FadedOut = "FadedOut", FadeIn = "FadeIn", FadeOut = "FadeOut", Empty = "EmptyAnimation", Leap = "RewardLeap";

    const float StarStep = 146, StarArc = 5;

    /// <summary>A tone higher with each of the first stars.</summary>
    const float WholeTone = 1.1225f;

    [Authored] public UIRect StarRect = null!;

    /// <summary>Where heroes and aliens stand.</summary>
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

    /// <summary>Asks for the tap that leads on.</summary>
    [Authored] public SceneObject goOn = null!;

    /// <summary>Over everything: what kind of new thing came. One for each of crystals, heroes and aliens.</summary>
    [Authored] public SceneObject[] Headings = [];
    [Authored] public List<UIParticles> PlayOnCharacterReveal = [];
    [Authored] public List<UIParticles> PlayOnCharacterEmote = [];
    [Authored] public List<UIParticles> StopOnCharacterSlideIn = [];
    [Authored] public List<UIParticles> PlayOnCharacterSlideOut = [];
    [Authored] public AudioClip? BeamLoop;
    [Authored] public AudioClip? Star1to3;
    [Authored] public AudioClip? Star4;
    [Authored] public AudioClip? Star5;
    [Authored] public float characterSlideSpeed = 1;
    [Authored] public float fadeInAnimationTime = .5f;

    /// <summary>Seconds after each star.</summary>
    [Authored] public Curve starDelayCurve = new();

    [Inject] readonly StarPool starPool = null!;
    [Inject] readonly IAssetRetrievalService assetRetrieval = null!;

    [Inject] readonly LocalizationHelper localizationHelper = null!;
    [Inject] readonly IReadableInventory inventory = null!;

    readonly List<Transform> stars = [];
    FillableSlotAvatarSkeleton? figure;

    public void AdvanceReveal()
    {
        if (goOn.IsActive) goOn.SetActive(false);
        else SpeedUp();
    }

    void PrepareReveal(bool skipWhiteFadeIn)
    {
        WhiteFade.SetActive(!skipWhiteFadeIn);
        CharacterWhiteFadeAnimator.Play(skipWhiteFadeIn ? FadedOut : FadedIn);
        // The first picture would be all white.
        CharacterWhiteFadeAnimator.Evaluate(0);
        if (info is SelectableLootWrapper) CharacterRewardBackgroundAnimator.Play(FadedOut);
        else CharacterRewardBackgroundAnimator.Play(FadeIn, normalizedTime: 1);
        nameTextMesh.Text = info.LocalizedName;
        titleText.Text = sold ? localizationHelper.GetLocalizedString("panel_reward_copy", "menu") : TitleOf(info);
        var type = (info as IAlienTypeProvider)?.CurrentType;
        typeImage.Object.SetActive(type != null);
        if (type != null) typeImage.Sprite = assetRetrieval.LoadAssetFromWeakReference<Sprite>(type.AlienTypeImage);
        NameplateCanvasGroup.Alpha = 0;
        int kind = info switch { SelectableLootWrapper => 0, SelectableCharacterWrapper => 1, _ => 2 };
        for (int i = 0; i < Headings.Length; i++) Headings[i].SetActive(i == kind && !sold && !WasKnown(info));
    }

    IEnumerator Reveal()
    {
        var (area, comes, goes) = info is SelectableAlienWrapper
            ? (TorkFullScreenRewardArea, "TorkRewardAnimationIn", "TorkRewardAnimationOut")
            : (CharacterFullScreenRewardArea, "CharacterRewardAnimationIn", "CharacterRewardAnimationOut");
        using var beam = audioPlayer.PlayLoopingClip(BeamLoop, CVXAudioClipType.Menu, .5f);
        WhiteFade.SetActive(true);
        Play(PlayOnCharacterReveal);
        figure = assetService.CreateSkeletonAvatar(info, area)!;
        // The screen stays white until the art is there.
        while (!figure.FullyLoaded) yield return null;
        figure.FadeGroup.Alpha = 1;
        yield return RunFor(fadeInAnimationTime, part => CharacterWhiteFadeAnimator.Play(FadeOut, normalizedTime: part));
        WhiteFade.SetActive(false);

        yield return PlayThrough(comes);
        var player = figure.SkeletonImage is { Data: not null } image ? image.Player : null;
        player?.Play("win", loop: true);
        yield return RunFor(characterSlideSpeed, part => NameplateCanvasGroup.Alpha = part);
        foreach (var particles in StopOnCharacterSlideIn) particles.Stop();
        yield return ShowStars();
        Play(PlayOnCharacterEmote);
        if (player != null) PlayVoice(player.Data.Body);
        if (player != null && info is SelectableAlienWrapper) yield return Emote(player);
        // Whoever looks away for a moment shall not miss the newcomer, nor who only hurried the entrance.
        goOn.SetActive(true);
        while (goOn.IsActive) yield return null;

        Play(PlayOnCharacterSlideOut);
        RevealAnimator.Play(goes);
        yield return RunFor(characterSlideSpeed, part =>
        {
            NameplateCanvasGroup.Alpha = CharacterRewardCanvasGroup.Alpha = 1 - part;
            CharacterRewardBackgroundAnimator.Play(FadeOut, normalizedTime: part);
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
            star.LocalPosition = new(fromMiddle * StarStep, -fromMiddle * fromMiddle * StarArc, 0);
            var (clip, volume) = n switch { <= 3 => (Star1to3, .5f), 4 => (Star4, .8f), 5 => (Star5, 1), _ => (null, 0) };
            if (clip != null) audioPlayer.PlayClip(clip, CVXAudioClipType.Menu, volume, n <= 3 ? MathF.Pow(WholeTone, n - 1) : 1);
            yield return RunFor(starDelayCurve.Evaluate(n));
        }
    }

    IEnumerator Emote(Skeleton alien)
    {
        RevealAnimator.Play(Leap);
        string emote = Array.Find(["Buff", "AreaAttack"], alien.Data.Has) ?? "Idle";
        var playing = alien.Play(emote, loop: false);
        while (!playing.IsComplete || RevealAnimator.NormalizedTime() < 1)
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
        goOn.SetActive(false);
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

    /// <summary>Aliens of one build have one voice, a little higher or lower each time.</summary>
    void PlayVoice(string build)
    {
        string voice = build == "human" ? "hero" : build;
        if (World.Resources.TryLoad<AudioClip>($"audio/effects/{voice}_win") is { } call) audioPlayer.PlayVaried(call, CVXAudioClipType.Menu, .8f, .08f);
    }

    string TitleOf(ISelectableElement element) => element switch
    {
        SelectableAlienWrapper alien => localizationHelper.GetTitle(alien.AlienInstance.Representation.AlienBase),
        SelectableCharacterWrapper hero => localizationHelper.GetTitle(hero.CharacterInstance.Representation.CharacterBase),
        _ => "",
    };

    /// <summary>The player had this hero or alien before, perhaps with fewer stars. What came first stands first in the inventory.</summary>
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
