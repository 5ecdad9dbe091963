using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Game.Rewards;

/// <summary>
/// Celebrates one received item. Aliens and heroes are revealed first. Then the item flies to the tab where the player can find it, unless it was a
/// duplicate that was sold for gems at once.
/// </summary>
public sealed partial class RewardPanel : SequencePanel, ITierProvider, ISelectableElementProvider
{
    internal const string Template = "Prefabs/UI/RewardPanel";

    /// <summary>How long a crystal is shown before anything else happens, in seconds. The player can't speed this up.</summary>
    const float CrystalSeconds = .7f;

    /// <summary>How long a sale is shown, in seconds. The player can't speed this up.</summary>
    const float SaleSeconds = 1;

    /// <param name="toFinish">Keeps the item out of the number of new items on its tab. Finished when the item has landed there.</param>
    /// <param name="skipWhiteFadeIn">False if this screen must begin white, because the previous one has ended so.</param>
    /// <param name="sold">Whether the item was a duplicate that was sold for gems at once.</param>
    public readonly record struct Config(ISelectableElement reward, Lens toFinish, bool skipWhiteFadeIn, bool sold);

    /// <summary>The card that flies to the tab, with the small picture and the details of the item.</summary>
    [Authored] public UIRect RewardComp = null!;
    [Authored] public UIRect RewardAvatarArea = null!;
    [Authored] public UIRect InfoArea = null!;

    /// <summary>Shows crystals, which fly without a card.</summary>
    [Authored] public UIRect CrystalArea = null!;
    [Authored] public SceneObject CardArea = null!;

    /// <summary>The name at the foot of a hero's card. Other cards show a level there.</summary>
    [Authored] public Label cardName = null!;
    [Authored] public SceneObject SellBurstLocation = null!;
    [Authored] public ParticleEffectScriptable SellPremiumCurrencyBurst = null!;
    [Authored] public AudioClip? RewardBouncesClip;
    [Authored] public AudioClip? RewardBouncesIntoClip;
    [Authored] public float initialWaitTime = .1f;
    [Authored] public float animationTime = 1;
    [Authored] public float waitBeforeFinish = .5f;

    /// <summary>The remaining fraction of the way to the tab, and the scale of the card, over time.</summary>
    [Authored] public Curve verticalMotion = Curve.Line(0, 1, 1, 0);
    [Authored] public Curve horizontalMotion = Curve.Line(0, 1, 1, 0);
    [Authored] public Curve scaleMotion = Curve.Line(0, 1, 1, 0);

    [Inject] readonly Pool pool = null!;
    [Inject] readonly NavOverlay navOverlay = null!;
    [Inject] readonly AudioPlayer audioPlayer = null!;
    [Inject] readonly SelectableElementAssetService assetService = null!;
    [Inject] readonly ParticleEffectLibrary fxLibrary = null!;

    Transform cachedParent = null!;
    NavTrayButtonFocusLens? focus;
    IFillableSlotAvatar? currentAvatar;
    ISelectionButtonInfo? currentInfo;
    ISelectableElement reward = null!;
    Lens toFinish = null!;
    Routine? rewardSequenceRoutine;
    bool sold;

    public event Action<int>? OnTierUpdate;
    public event Action<ISelectableElement?>? OnElementUpdate;

    public int CurrentTier { get; private set; } = 1;
    public ISelectableElement? ReferenceElement => reward;

    void Configure(Config config)
    {
        Initialize();
        (reward, toFinish, sold) = (config.reward, config.toFinish, config.sold);
        OnElementUpdate?.Invoke(reward);
        CurrentTier = reward.CurrentTier;
        OnTierUpdate?.Invoke(CurrentTier);
        (RewardComp.LocalPosition, RewardComp.LocalScale) = (Vector3.Zero, Vector3.One);
        bool isCrystal = reward is SelectableLootWrapper;
        CardArea.SetActive(!isCrystal);
        currentAvatar = reward is SelectableLootWrapper crystal
            ? assetService.CreateLootAvatar(crystal.LootInstance.LootBase, CrystalArea, Get<CameraDepthSorterCanvas>()) : assetService.CreateAvatar(reward, RewardAvatarArea);
        currentInfo = isCrystal ? null : assetService.CreateSelectionButtonInfo(reward, InfoArea, highRes: false);
        cardName.Text = reward is SelectableCharacterWrapper ? reward.LocalizedName : "";
        SellBurstLocation.SetActive(false);
        Focus(priority: 2, tab: null);
        PrepareReveal(config.skipWhiteFadeIn);
    }

    protected override void Initialized()
    {
        base.Initialized();
        cachedParent = RewardComp.Parent!;
    }

    protected override void OnFullyActive()
    {
        base.OnFullyActive();
        var tab = assetService.GetLocationInFlow(reward);
        Focus(priority: 3, tab);
        StartRoutine(ref rewardSequenceRoutine, Celebrate(tab));
    }

    protected override void OnBeginExit()
    {
        base.OnBeginExit();
        StopRoutine(rewardSequenceRoutine);
        Focus(priority: 2, tab: null);
    }

    protected override void CleanPanel()
    {
        base.CleanPanel();
        ClearReveal();
        currentAvatar?.ReturnToPool();
        currentInfo?.ReturnToPool();
        (currentAvatar, currentInfo) = (null, null);
        LensUtilities.FlushLens(ref focus);
        RewardComp.SetParent(cachedParent);
        pool.Despawn(this);
    }

    IEnumerator Celebrate(NavigablePanelScriptable? tab)
    {
        try
        {
            if (reward is SelectableCharacterWrapper or SelectableAlienWrapper) yield return Reveal();
            else yield return ShowCrystal();
            yield return RunFor(initialWaitTime);
            if (sold) yield return ShowSale();
            else yield return FlyTo(tab);
            yield return RunFor(waitBeforeFinish);
        }
        finally
        {
            // Lets the next screen follow even if this one has failed.
            TapPanel();
        }
    }

    IEnumerator ShowCrystal()
    {
        while (!currentAvatar!.FullyLoaded) yield return null;
        yield return new WaitSeconds(CrystalSeconds);
    }

    /// <summary>Turns an alien into gems. The card of a hero stays as it is until the next screen.</summary>
    IEnumerator ShowSale()
    {
        SellBurstLocation.SetActive(true);
        if (reward is not SelectableAlienWrapper) yield break;
        fxLibrary.GetFactoryForProfile(SellPremiumCurrencyBurst).Create(SellBurstLocation.Transform, sortingLayer: 0, Layers.UI);
        for (float elapsed = 0; elapsed < SaleSeconds; elapsed += World.Time.Delta)
        {
            // The card disappears within a quarter of a second.
            RewardComp.LocalScale = new(1 - Ease.In.Apply(elapsed * 4));
            yield return null;
        }
    }

    IEnumerator FlyTo(NavigablePanelScriptable? tab)
    {
        if (navOverlay.GetTrayButtonTransform(tab) is { } button)
        {
            RewardComp.SetParent(button);
            RewardComp.SetAsFirstSibling();
            var start = RewardComp.LocalPosition;
            audioPlayer.PlayClip(RewardBouncesClip, CVXAudioClipType.Menu, volume: 1);
            yield return RunFor(animationTime, progress =>
            {
                RewardComp.LocalPosition = new(horizontalMotion.Evaluate(progress) * start.X, verticalMotion.Evaluate(progress) * start.Y, 0);
                RewardComp.LocalScale = new(scaleMotion.Evaluate(progress));
            });
        }
        toFinish.Finish();
        navOverlay.TriggerTrayButtonBounce(tab);
        audioPlayer.PlayClip(RewardBouncesIntoClip, CVXAudioClipType.Menu, volume: 1);
    }

    /// <summary>Makes a tab stand out in the tray. Requests the new focus before it finishes the old one, so that the tray doesn't flicker in between.</summary>
    /// <param name="priority">Higher than 1, which is the priority of the menu's own focus.</param>
    /// <param name="tab">Null if no tab should stand out.</param>
    void Focus(int priority, NavigablePanelScriptable? tab)
    {
        var newFocus = navOverlay.RequestButton(priority, tab);
        focus?.Finish();
        focus = newFocus;
    }

    public sealed class Pool : MemoryPool<Config, RewardPanel>
    {
        protected override void Spawned(Config config, RewardPanel panel) => panel.Configure(config);
    }

    /// <summary>A pool of the stars that appear one by one.</summary>
    public sealed class StarPool : MemoryPool<Transform>;
}
