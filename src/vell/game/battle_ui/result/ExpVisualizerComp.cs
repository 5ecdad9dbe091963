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

/// <summary>An alien on the result panel, with the experience that it gained and the button to level it up. Some names call an alien a tork.</summary>
public sealed class ExpVisualizerComp : VantrelInitializableBehaviour, ITierProvider
{
    internal const string ShowsLevelUpParameter = "ShowLevelUp", BounceTrigger = "Bounce";

    /// <summary>The number of steps for a full bar, and the duration of each step in seconds.</summary>
    const int StepsForFullBar = 35;
    const float StepDuration = .025f;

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

    /// <summary>
    /// All experience that was gained here, the experience that the bar shows at the moment, and that of the alien, which is at most a full bar.
    /// </summary>
    int totalAddedXP, animationStartXP, torkInstanceXP;
    int torkInstanceLevel;

    /// <summary>Whether the level-up button can be tapped, and whether the player has confirmed a level-up that isn't shown yet.</summary>
    bool isInPressableState = true, waitingForSuccess;
    PointyFinger? pointyFinger;

    /// <summary>Whether a finger points at the level-up button. Null outside the tutorial.</summary>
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
        if (GetFace(alien.Representation.AlienBase.GetArchetypeBadge(alien.Progress.ArchetypeId.Current!)) is { } face) CharacterAvatar.ShowFace(face);
        LevelUpIcon.SetActive(false);
        AlienName.Text = alienWrapper.LocalizedName;

        torkInstanceLevel = alien.Progress.Level.Current;
        int neededXP = Economy.TorkXpNeededToLevel(torkInstanceLevel);
        torkInstanceXP = Math.Min(alien.Progress.XP.Current, neededXP);
        animationStartXP = Math.Min(alien.Progress.XP.Current - addedXP, neededXP);
        bool canLevelUp = torkInstanceLevel < gameConstants.GetMaxAlienLevel(alienWrapper.CurrentTier);
        BaseXPAmount.Value = canLevelUp ? (float)animationStartXP / neededXP : 1;
        AddedXPAmount.Value = canLevelUp ? (float)torkInstanceXP / neededXP : 1;
        LevelNumber.Text = canLevelUp ? GetLevelText() : Text("panel_battleresult_lvl_cap");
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

    /// <summary>Makes a finger point at the level-up button while the flag is true.</summary>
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
    /// <param name="withFloatingCurrency">If true, currency that isn't collected yet can't be spent.</param>
    public bool CheckLevelUpPossible(bool withFloatingCurrency) => battleResultPanel.VerifyLevelUp(currentWrapper!, showWiggleAnimation: false, withFloatingCurrency);

    public ConfirmResult ConfirmLevelUp()
    {
        var result = battleResultPanel.ConfirmLevelUp(currentWrapper!);
        waitingForSuccess |= result.IsConfirmed;
        return result;
    }

    protected override void Destroyed() => ConfigureHighlight(null);

    IEnumerator Fill(Deferred completion)
    {
        // Heroes and aliens need the same experience.
        int neededXP = Economy.CharacterXpNeededToLevel(torkInstanceLevel), step = (neededXP + StepsForFullBar - 1) / StepsForFullBar;
        using (audioPlayer.PlayLoopingClip(xpUpClip, CVXAudioClipType.Menu, volume: 1))
            for (float time = 0; animationStartXP < torkInstanceXP; time += World.Time.Delta * battleResultPanel.Speed)
            {
                for (; time >= StepDuration && animationStartXP < torkInstanceXP; time -= StepDuration)
                    animationStartXP = Math.Min(animationStartXP + step, torkInstanceXP);
                BaseXPAmount.Value = (float)animationStartXP / neededXP;
                yield return null;
            }
        if (animationStartXP >= neededXP && !LevelUpButtonPresent)
        {
            Animator.SetTrigger(BounceTrigger);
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
        levelUpButton.onFullyEnteredState += ButtonStateChanged;
    }

    void ShowButton(bool isShown)
    {
        LevelUpButtonPresent = isShown;
        Animator.SetBool(ShowsLevelUpParameter, isShown);
        UpdatePointyFinger();
    }

    void ButtonStateChanged(ConfirmableCurrencyPurchaseButton.ConfirmableButtonState state)
    {
        isInPressableState = state is ConfirmableCurrencyPurchaseButton.ConfirmableButtonState.INITIAL
            or ConfirmableCurrencyPurchaseButton.ConfirmableButtonState.CONFIRM;
        if (state == ConfirmableCurrencyPurchaseButton.ConfirmableButtonState.SUCCESS && waitingForSuccess) ShowNewLevel();
        UpdatePointyFinger();
    }

    void ShowNewLevel()
    {
        waitingForSuccess = false;
        torkInstanceLevel = currentWrapper!.CurrentLevel;
        BaseXPAmount.Value = AddedXPAmount.Value = 0;
        LevelUpIcon.SetActive(true);
        // When the alien reaches the last level, its number is shown. Only later results say that it can't rise any more.
        LevelNumber.Text = torkInstanceLevel > gameConstants.GetMaxAlienLevel(CurrentTier) ? Text("panel_battleresult_lvl_cap") : GetLevelText();
        ShowButton(false);
        Animator.SetTrigger(BounceTrigger);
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
    Sprite? GetFace(WeakAssetReference? badge)
    {
        if (badge == null) return null;
        if (battleResultPanel.IsVictory && AssetRetrievalService.TryGetResourcesFriendlyPath(badge, out string? path)
            && World.Resources.TryLoad<Sprite>(path + "_happy") is { } smile) return smile;
        return assetRetrievalService.LoadAssetFromWeakReference<Sprite>(badge);
    }

    string GetLevelText() => Text("panel_progressionmap_lvl").Replace("[#level]", torkInstanceLevel.ToString(CultureInfo.CurrentCulture));
    string Text(string key) => localizationHelper.GetLocalizedString(key, "menu");
}
