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

/// <summary>An alien on the result panel, with the experience that it gained and the button to level it up.</summary>
public sealed class ExpVisualizerComp : VantrelInitializableBehaviour, ITierProvider
{
    internal const string ShowsLevelUp = "ShowLevelUp", Bounces = "Bounce";

    /// <summary>The number of steps for a full bar, and the duration of each step in seconds.</summary>
    const int StepsForAll = 35;
    const float StepTime = .025f;

    [Authored] public RawImage CharacterAvatar = null!;
    [Authored] public Label AlienName = null!;
    [Authored] public Label LevelNumber = null!;
    [Authored] public Label AddedXPText = null!;
    [Authored] public Bar BaseXPAmount = null!;

    /// <summary>Shows where <see cref="BaseXPAmount"/> will end.</summary>
    [Authored] public Bar AddedXPAmount = null!;
    [Authored] public Animator Animator = null!;

    /// <summary>Shown when the alien has just reached a new level.</summary>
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

    /// <summary>Whether the alien has enough experience for the next level.</summary>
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
        int neededXP = Economy.TorkXpNeededToLevel(torkInstanceLevel);
        torkInstanceXP = Math.Min(alien.Progress.XP.Current, neededXP);
        animationStartXP = Math.Min(alien.Progress.XP.Current - addedXP, neededXP);
        bool canLevelUp = torkInstanceLevel < gameConstants.GetMaxAlienLevel(alienWrapper.CurrentTier);
        BaseXPAmount.Value = canLevelUp ? (float)animationStartXP / neededXP : 1;
        AddedXPAmount.Value = canLevelUp ? (float)torkInstanceXP / neededXP : 1;
        LevelNumber.Text = canLevelUp ? LevelText() : Text("panel_battleresult_lvl_cap");
        totalAddedXP += addedXP;
        AddedXPText.Text = canLevelUp && totalAddedXP > 0
            ? Text("panel_battleresult_xp").Replace("[#amount]", totalAddedXP.ToString(CultureInfo.CurrentCulture)) : "";
        CreateButton(alienWrapper);
        ShowButton(canLevelUp && animationStartXP >= neededXP);

        CurrentTier = alienWrapper.CurrentTier;
        OnTierUpdate?.Invoke(CurrentTier);
    }

    /// <summary>Fills the bar. The promise resolves when it shows all the experience from the battle.</summary>
    public IPromise StartAnimation()
    {
        var completion = new Deferred();
        if (currentWrapper == null || torkInstanceLevel >= gameConstants.GetMaxAlienLevel(currentWrapper.CurrentTier)) return completion.Resolve();
        StartRoutine(Fill(completion));
        return completion;
    }

    /// <summary>Shows further experience, if the alien has gained any.</summary>
    public void ShowAddedExperience(Dictionary<string, int> experience)
    {
        if (!experience.TryGetValue(currentWrapper!.InstanceID, out int added)) return;
        Configure(currentWrapper, added, battleResultPanel);
        StartAnimation();
    }

    /// <summary>A finger points at the button while the flag is true.</summary>
    public void ConfigureHighlight(IDiscernibleValue<bool>? flag)
    {
        if (isHighlight != null) isHighlight.OnValueChanged -= UpdatePointyFinger;
        isHighlight = flag;
        if (isHighlight != null) isHighlight.OnValueChanged += UpdatePointyFinger;
        UpdatePointyFinger();
    }

    /// <summary>Returns whether the player can pay for the next level, and shows it on the screen if not.</summary>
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

    IEnumerator Fill(Deferred completion)
    {
        int neededXP = Economy.CharacterXpNeededToLevel(torkInstanceLevel), step = (neededXP + StepsForAll - 1) / StepsForAll;
        using (audioPlayer.PlayLoopingClip(xpUpClip, CVXAudioClipType.Menu, 1))
            for (float time = 0; animationStartXP < torkInstanceXP; time += World.Time.Delta * battleResultPanel.Speed)
            {
                for (; time >= StepTime && animationStartXP < torkInstanceXP; time -= StepTime)
                    animationStartXP = Math.Min(animationStartXP + step, torkInstanceXP);
                BaseXPAmount.Value = (float)animationStartXP / neededXP;
                yield return null;
            }
        if (animationStartXP >= neededXP && !LevelUpButtonPresent)
        {
            Animator.SetTrigger(Bounces);
            ShowButton(true);
        }
        completion.Resolve();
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

    /// <summary>Returns the alien's face. Winners smile, if there is a picture for that.</summary>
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
