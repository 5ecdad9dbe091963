using System.Collections;
using System.Globalization;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Promise;
using R3;
using Vell.Framework.Localization;
using Vell.Game.Services;
using Vell.Game.Shop;
using Vell.Game.WorldMap;

namespace Vell.Game.BattleUi;

/// <summary>One alien on the result panel: what it learned, and the button that raises its level.</summary>
public sealed class ExpVisualizerComp : VantrelInitializableBehaviour, ITierProvider
{
    internal const string ShowsLevelUp = "ShowLevelUp", Bounces = "Bounce";

    /// <summary>So many steps make a full bar, each so many seconds long.</summary>
    const int StepsForAll = 35;
    const float StepTime = .025f;

    [Authored] public RawImage CharacterAvatar = null!;
    [Authored] public Label AlienName = null!;
    [Authored] public Label LevelNumber = null!;
    [Authored] public Label AddedXPText = null!;
    [Authored] public Bar BaseXPAmount = null!;

    /// <summary>Where the other one will be.</summary>
    [Authored] public Bar AddedXPAmount = null!;
    [Authored] public Animator Animator = null!;

    /// <summary>What only those show who have just reached a level.</summary>
    [Authored] public SceneObject LevelUpIcon = null!;
    [Authored] public UIRect levelUpButtonArea = null!;
    [Authored] public UIRect pointyFingerArea = null!;
    [Authored] public AudioClip? xpUpClip;

    [Inject] readonly GameConstantsScriptable gameConstants = null!;
    [Inject] readonly AudioPlayer audioPlayer = null!;
    [Inject] readonly UISoundManager uiSoundManager = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;
    [Inject] readonly IAssetRetrievalService assetRetrievalService = null!;
    [Inject] readonly ConfirmableCurrencyPurchaseButton.Factory buttonFactory = null!;
    [Inject] readonly PointyFinger.Factory pointyFingerFactory = null!;

    ConfirmableCurrencyPurchaseButton? levelUpButton;
    BattleResultPanel battleResultPanel = null!;
    SelectableAlienWrapper? currentWrapper;
    int totalAddedXP, animationStartXP, torkInstanceXP, torkInstanceLevel;
    bool isInPressableState = true, waitingForSuccess;
    PointyFinger? pointyFinger;
    IDiscernibleValue<bool>? isHighlight;

    public event Action<int>? OnTierUpdate;
    public event Action? onLevelUpSuccess;

    public int CurrentTier { get; private set; }

    /// <summary>It has learned enough for the next level.</summary>
    public bool LevelUpButtonPresent { get; private set; }

    internal ConfirmableCurrencyPurchaseButton? LevelUpButton => LevelUpButtonPresent ? levelUpButton : null;

    EconomyScriptable Economy => gameConstants.EconomyScriptable;

    public void Configure(SelectableAlienWrapper alienWrapper, int addedXP, BattleResultPanel panel)
    {
        (currentWrapper, battleResultPanel, waitingForSuccess) = (alienWrapper, panel, false);
        var alien = alienWrapper.AlienInstance;
        if (FaceOf(alien.Representation.AlienBase.GetArchetypeBadge(alien.Progress.ArchetypeId.Current!)) is { } face) CharacterAvatar.ShowFace(face);
        LevelUpIcon.SetActive(false);
        AlienName.Text = alienWrapper.LocalizedName;

        torkInstanceLevel = alien.Progress.Level.Current;
        int needed = Economy.TorkXpNeededToLevel(torkInstanceLevel);
        torkInstanceXP = Math.Min(alien.Progress.XP.Current, needed);
        animationStartXP = Math.Min(alien.Progress.XP.Current - addedXP, needed);
        bool canRise = torkInstanceLevel < gameConstants.GetMaxAlienLevel(alienWrapper.CurrentTier);
        BaseXPAmount.Value = canRise ? (float)animationStartXP / needed : 1;
        AddedXPAmount.Value = canRise ? (float)torkInstanceXP / needed : 1;
        LevelNumber.Text = canRise ? LevelText() : Text("panel_battleresult_lvl_cap");
        totalAddedXP += addedXP;
        AddedXPText.Text = canRise && totalAddedXP > 0
            ? Text("panel_battleresult_xp").Replace("[#amount]", totalAddedXP.ToString(CultureInfo.CurrentCulture)) : "";
        CreateButton(alienWrapper);
        ShowButton(canRise && animationStartXP >= needed);

        CurrentTier = alienWrapper.CurrentTier;
        OnTierUpdate?.Invoke(CurrentTier);
    }

    /// <summary>Fills the bar; resolves when it has what the battle brought.</summary>
    public IPromise StartAnimation()
    {
        var ended = new Deferred();
        if (currentWrapper == null || torkInstanceLevel >= gameConstants.GetMaxAlienLevel(currentWrapper.CurrentTier)) return ended.Resolve();
        StartRoutine(Fill(ended));
        return ended;
    }

    /// <summary>Shows what the alien has learned since, if it is among those who did.</summary>
    public void ShowAddedExperience(Dictionary<string, int> experience)
    {
        if (!experience.TryGetValue(currentWrapper!.InstanceID, out int added)) return;
        Configure(currentWrapper, added, battleResultPanel);
        StartAnimation();
    }

    /// <summary>While this is true, a finger points at the button.</summary>
    public void ConfigureHighlight(IDiscernibleValue<bool>? flag)
    {
        if (isHighlight != null) isHighlight.OnValueChanged -= UpdatePointyFinger;
        isHighlight = flag;
        if (isHighlight != null) isHighlight.OnValueChanged += UpdatePointyFinger;
        UpdatePointyFinger();
    }

    /// <summary>Complains on the screen when it can't be paid.</summary>
    public bool VerifyLevelUp() => battleResultPanel.VerifyLevelUp(currentWrapper!, showWiggleAnimation: true, countFloatingCurrency: true);

    /// <inheritdoc cref="BattleResultPanel.VerifyLevelUp"/>
    public bool CheckLevelUpPossible(bool withFloatingCurrency) => battleResultPanel.VerifyLevelUp(currentWrapper!, false, withFloatingCurrency);

    public ConfirmResult ConfirmLevelUp()
    {
        var result = battleResultPanel.ConfirmLevelUp(currentWrapper!);
        waitingForSuccess |= result.IsConfirmed;
        return result;
    }

    protected override void Destroyed() => ConfigureHighlight(null);

    IEnumerator Fill(Deferred ended)
    {
        int needed = Economy.CharacterXpNeededToLevel(torkInstanceLevel), step = (needed + StepsForAll - 1) / StepsForAll;
        using (audioPlayer.PlayLoopingClip(xpUpClip, CVXAudioClipType.Menu, 1))
            for (float time = 0; animationStartXP < torkInstanceXP; time += World.Time.Delta * battleResultPanel.Speed)
            {
                for (; time >= StepTime && animationStartXP < torkInstanceXP; time -= StepTime)
                    animationStartXP = Math.Min(animationStartXP + step, torkInstanceXP);
                BaseXPAmount.Value = (float)animationStartXP / needed;
                yield return null;
            }
        if (animationStartXP >= needed && !LevelUpButtonPresent)
        {
            Animator.SetTrigger(Bounces);
            ShowButton(true);
        }
        ended.Resolve();
    }

    void CreateButton(SelectableAlienWrapper alien)
    {
        levelUpButton?.ReturnToPool();
        levelUpButton = buttonFactory.Create(new()
        {
            Purpose = Text("panel_battleresult_lvl"),
            Text = alien.BasicLevelCost.ToObservable().Select(static cost => (string?)$"<style=\"BasicCurrency\">{cost}</style>"),
            ExecuteOnAttempt = VerifyLevelUp,
            ExecuteOnConfirm = ConfirmLevelUp,
        }, levelUpButtonArea);
        levelUpButton.DisableSyncingText();
        levelUpButton.AllowsFastTaps = true;
        levelUpButton.onFullyEnteredState += Follow;
    }

    void ShowButton(bool isShown)
    {
        LevelUpButtonPresent = isShown;
        Animator.SetBool(ShowsLevelUp, isShown);
        UpdatePointyFinger();
    }

    void Follow(ConfirmableCurrencyPurchaseButton.ConfirmableButtonState state)
    {
        isInPressableState = state is ConfirmableCurrencyPurchaseButton.ConfirmableButtonState.INITIAL
            or ConfirmableCurrencyPurchaseButton.ConfirmableButtonState.CONFIRM;
        if (state == ConfirmableCurrencyPurchaseButton.ConfirmableButtonState.SUCCESS && waitingForSuccess) Celebrate();
        UpdatePointyFinger();
    }

    void Celebrate()
    {
        waitingForSuccess = false;
        torkInstanceLevel = currentWrapper!.CurrentLevel;
        BaseXPAmount.Value = AddedXPAmount.Value = 0;
        LevelUpIcon.SetActive(true);
        LevelNumber.Text = torkInstanceLevel > gameConstants.GetMaxAlienLevel(CurrentTier) ? Text("panel_battleresult_lvl_cap") : LevelText();
        ShowButton(false);
        Animator.SetTrigger(Bounces);
        uiSoundManager.PlayMenuSound(UISoundManager.MenuAudio.LevelUp);
        onLevelUpSuccess?.Invoke();
    }

    void UpdatePointyFinger()
    {
        if (isHighlight is { Current: true } && LevelUpButtonPresent && isInPressableState)
            pointyFinger ??= pointyFingerFactory.Create(Object.GetInParents<Canvas>()!.RenderCamera!, pointyFingerArea);
        else PointyFinger.End(ref pointyFinger);
    }

    /// <summary>Winners smile, if there is such a picture of them.</summary>
    Sprite? FaceOf(WeakAssetReference? badge)
    {
        if (badge == null) return null;
        if (battleResultPanel.IsVictory && AssetRetrievalService.TryGetResourcesFriendlyPath(badge, out string? path)
            && World.Resources.TryLoad<Sprite>(path + "_happy") is { } smile) return smile;
        return assetRetrievalService.LoadAssetFromWeakReference<Sprite>(badge);
    }

    string LevelText() => Text("panel_progressionmap_lvl").Replace("[#level]", torkInstanceLevel.ToString(CultureInfo.CurrentCulture));
    string Text(string key) => localizationHelper.GetLocalizedString(key, "menu");
}
