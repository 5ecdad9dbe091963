using System.Collections;
using R3;
using Vell.Framework.Localization;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.Services;
using Vell.Game.Shop;

namespace Vell.Game.Collection;

/// <summary>Base class of the pages about aliens and heroes: shows the animated figure, its level and its stats, and offers to sell or dismiss it.</summary>
public abstract class InfoPanelFighter<TElement> : DepthPanel, IInfoPanel<TElement> where TElement : SelectableItemWrapper, ILevelProvider
{
    /// <summary>While a level-up is shown, the experience bar grows by FillStep every StepTime seconds.</summary>
    const float FillStep = .04f, StepTime = .025f;

    /// <summary>Seconds between the animations of two stats after a level-up.</summary>
    const float StatTime = .25f;

    [Authored] public UIRect SpriteArtArea = null!;

    /// <summary>Covers the figure, which reacts to a tap.</summary>
    [Authored] public Button figureTap = null!;
    [Authored] public Label InfoName = null!;
    [Authored] public StarRow stars = null!;
    [Authored] public Label LevelText = null!;
    [Authored] public Bump levelBump = null!;
    [Authored] public Bar xpBar = null!;
    [Authored] public Label xpText = null!;
    [Authored] public AudioClip? xpBarSoundLoop;

    /// <summary>In the order smart, speed, strength, health.</summary>
    [Authored] public List<StatLine> stats = [];

    /// <summary>Shows and hides the parts beside the figure.</summary>
    [Authored] public Animator modalAnimator = null!;
    [Authored] public Button dismissPanelButton = null!;
    [Authored] public UIRect dismissConfirmButtonArea = null!;

    [Inject] protected readonly SelectableElementAssetService assetService = null!;
    [Inject] readonly AudioPlayer audioPlayer = null!;
    [Inject] readonly GameProfileRequestFactory requestFactory = null!;
    [Inject] protected readonly GameConstantsScriptable gameConstants = null!;
    [Inject] protected readonly LocalizationHelper localizationHelper = null!;
    [Inject] protected readonly InventoryManagementProfileInterface inventoryManagement = null!;
    [Inject] protected readonly ProfileInterface profileInterface = null!;
    [Inject] protected readonly UISoundManager uiSoundManager = null!;
    [Inject] protected readonly ConfirmableCurrencyPurchaseButton.Factory purchaseButtonFactory = null!;

    /// <summary>The stats that have increased, but whose animation is still to come.</summary>
    readonly HashSet<StatLine> waitingStats = [];
    FillableSlotAvatarSkeleton? currentAvatar;
    ConfirmableCurrencyPurchaseButton? dismissConfirmButton;
    Routine? levelUpRoutine;

    /// <summary>The alien or hero on the page; null while the page isn't in use.</summary>
    public TElement? CurrentInfoSelection { get; private set; }

    protected abstract int XP { get; }
    protected abstract int NeededXP { get; }
    protected abstract int MaxLevel { get; }
    protected bool IsAtMaxLevel => CurrentInfoSelection!.CurrentLevel >= MaxLevel;

    /// <summary>In gems.</summary>
    protected abstract int SaleValue { get; }
    protected abstract bool CanBeSold { get; }

    /// <summary>Keys of the category "menu".</summary>
    protected abstract (string Offer, string Question) SaleTexts { get; }

    public virtual void Configure(TElement element)
    {
        Initialize();
        CurrentInfoSelection = element;
        currentAvatar = CreateFigure(element);
        InfoName.Text = element.LocalizedTitle;
        stars.Count = element.CurrentTier;
        dismissConfirmButton = purchaseButtonFactory.Create(new()
        {
            Purpose = GetText(SaleTexts.Offer),
            Text = Observable.Return<string?>($"<style=\"PremiumCurrency\">+{SaleValue}</style>"),
            Question = GetText(SaleTexts.Question),
            ExecuteOnConfirm = ConfirmDismiss,
            Color = KitColor.Violet,
        }, dismissConfirmButtonArea);
        dismissConfirmButton.PositiveSound = uiSoundManager.GetAudioClip(UISoundManager.MenuAudio.Sell)?.audioClip;
        dismissPanelButton.Object.SetActive(CanBeSold);
        ShowSidePanel(part: null);
        ShowLevel();
        UpdateInfo();
        element.OnLevelUpdate += RunLevelUpAnimation;
    }

    public void ToggleDismiss()
    {
        dismissPanelButton.IgnoreSecondTap();
        ToggleSidePanel(InfoPageTemplates.SaleShown);
    }

    /// <summary>Updates the stats, except for those whose level-up animation is still to come: these keep their old text until then.</summary>
    public void UpdateInfo()
    {
        if (CurrentInfoSelection == null) return;
        var texts = DescribeStats();
        for (int i = 0; i < stats.Count; i++)
            if (!waitingStats.Contains(stats[i])) stats[i].Show(texts[i].Value, texts[i].Gain);
    }

    public ConfirmResult ConfirmDismiss()
    {
        var fighter = CurrentInfoSelection!;
        var request = requestFactory.Create(DismissalReason);
        Dismiss(request, fighter.InstanceID);
        var dismissal = profileInterface.SendCustomRequest(request);
        dismissal.Done(_ =>
        {
            if (CurrentInfoSelection != fighter) return;
            // Must come before GoBack: the caller that opened the page unsubscribes when it closes.
            ModifySelection();
            GoBack();
        });
        return new(IsConfirmed: true, dismissal);
    }

    protected virtual FillableSlotAvatarSkeleton? CreateFigure(TElement element) => assetService.CreateSkeletonAvatar(element, SpriteArtArea);

    protected virtual string DescribeLevel(int level) => $"{level}";

    protected abstract ProfileModificationReason DismissalReason { get; }
    protected abstract void Dismiss(GameProfileModificationRequest request, string instanceID);

    /// <summary>In the order of <see cref="stats"/>.</summary>
    protected abstract List<(string Value, string Gain)> DescribeStats();

    /// <summary>Whether the current level has raised this stat.</summary>
    protected abstract bool HasStatIncreased(int stat);

    protected void ToggleSidePanel(string part) => ShowSidePanel(modalAnimator.GetBool(part) ? null : part);

    protected string GetText(string key) => localizationHelper.GetLocalizedString(key, "menu");

    protected override void Initialized()
    {
        base.Initialized();
        figureTap.OnClick += PlayWinAnimation;
    }

    protected override void CleanPanel()
    {
        base.CleanPanel();
        CurrentInfoSelection!.OnLevelUpdate -= RunLevelUpAnimation;
        StopRoutine(levelUpRoutine);
        waitingStats.Clear();
        currentAvatar?.ReturnToPool();
        dismissConfirmButton?.ReturnToPool();
        (CurrentInfoSelection, currentAvatar, dismissConfirmButton) = (null, null, null);
    }

    /// <summary>Shows one of the two parts, or neither.</summary>
    void ShowSidePanel(string? part)
    {
        modalAnimator.SetBool(InfoPageTemplates.SaleShown, part == InfoPageTemplates.SaleShown);
        modalAnimator.SetBool(InfoPageTemplates.DescriptionShown, part == InfoPageTemplates.DescriptionShown);
    }

    void RunLevelUpAnimation(int level)
    {
        StopRoutine(levelUpRoutine);
        waitingStats.Clear();
        waitingStats.UnionWith(stats.Where((_, i) => HasStatIncreased(i)));
        UpdateInfo();
        StartRoutine(ref levelUpRoutine, LevelUp());
    }

    IEnumerator LevelUp()
    {
        // Waits a frame: the experience is updated only after the level.
        yield return null;
        using (audioPlayer.PlayLoopingClip(xpBarSoundLoop, CVXAudioClipType.Menu, volume: 1))
            for (; xpBar.Value < 1; xpBar.Value += FillStep) yield return new WaitSeconds(StepTime);
        uiSoundManager.PlayMenuSound(UISoundManager.MenuAudio.LevelUp);
        ShowLevel();
        levelBump.Play();
        PlayWinAnimation();
        foreach (var stat in stats)
        {
            if (!waitingStats.Remove(stat)) continue;
            UpdateInfo();
            stat.bump.Play();
            yield return new WaitSeconds(StatTime);
        }
    }

    void ShowLevel()
    {
        int level = CurrentInfoSelection!.CurrentLevel;
        LevelText.Text = GetText("panel_info_character_level").Replace("[#level]", DescribeLevel(level));
        xpBar.Value = IsAtMaxLevel ? 1 : (float)XP / NeededXP;
        // There may be enough experience for several levels: adds their number.
        int levelUps = Math.Min(XP / NeededXP, MaxLevel - level);
        string levelUpText = levelUps > 1 ? $"  ×{levelUps}" : "";
        xpText.Text = IsAtMaxLevel ? GetText("panel_battleresult_lvl_cap") : $"{Math.Min(XP, NeededXP)} / {NeededXP}{levelUpText}";
    }

    void PlayWinAnimation()
    {
        if (currentAvatar is not { FullyLoaded: true, SkeletonImage.Playback: var animation }) return;
        animation.Play("win", loop: false);
        animation.Queue("Idle", loop: true);
        if (World.Resources.TryLoad<AudioClip>($"audio/effects/{animation.Data.BodyType}_win") is { } voice)
            audioPlayer.PlayVaried(voice, CVXAudioClipType.Menu, volume: .8f, variation: .08f);
    }
}
