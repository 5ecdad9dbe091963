using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Game.Rewards;

/// <summary>
/// Celebrates one received item. Aliens and heroes are revealed first. Then the item flies to the tab where the player can find it. If it was sold
/// again at once, it turns into gems instead.
/// </summary>
public sealed partial class RewardPanel : SequencePanel, ITierProvider, ISelectableElementProvider
{
    internal const string Template = "Prefabs/UI/RewardPanel";

    /// <summary>How long a crystal is shown before anything else happens, in seconds. The player can't speed this up.</summary>
    const float CrystalTime = .7f;

    /// <summary>How long a sale is shown, in seconds. The player can't speed this up.</summary>
    const float SaleTime = 1;

    /// <param name="toFinish">Finished when the item has landed in its tab.</param>
    /// <param name="skipWhiteFadeIn">False if the screen is white already.</param>
    /// <param name="sold">Whether the item was sold again at once.</param>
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
    ISelectableElement info = null!;
    Lens toFinish = null!;
    Routine? rewardSequenceRoutine;
    bool sold;

    public event Action<int>? OnTierUpdate;
    public event Action<ISelectableElement?>? OnElementUpdate;

    public int CurrentTier { get; private set; } = 1;
    public ISelectableElement? ReferenceElement => info;

    void Configure(Config config)
    {
        Initialize();
        (info, toFinish, sold) = (config.reward, config.toFinish, config.sold);
        OnElementUpdate?.Invoke(info);
        CurrentTier = info.CurrentTier;
        OnTierUpdate?.Invoke(CurrentTier);
        (RewardComp.LocalPosition, RewardComp.LocalScale) = (Vector3.Zero, Vector3.One);
        bool isCrystal = info is SelectableLootWrapper;
        CardArea.SetActive(!isCrystal);
        currentAvatar = info is SelectableLootWrapper crystal
            ? assetService.CreateLootAvatar(crystal.LootInstance.LootBase, CrystalArea, Get<CameraDepthSorterCanvas>()) : assetService.CreateAvatar(info, RewardAvatarArea);
        currentInfo = isCrystal ? null : assetService.CreateSelectionButtonInfo(info, InfoArea, highRes: false);
        cardName.Text = info is SelectableCharacterWrapper ? info.LocalizedName : "";
        SellBurstLocation.SetActive(false);
        Focus(2, null);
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
        var tab = assetService.GetLocationInFlow(info);
        Focus(3, tab);
        StartRoutine(ref rewardSequenceRoutine, Celebrate(tab));
    }

    protected override void OnBeginExit()
    {
        base.OnBeginExit();
        StopRoutine(rewardSequenceRoutine);
        Focus(2, null);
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
            if (info is SelectableCharacterWrapper or SelectableAlienWrapper) yield return Reveal();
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
        yield return new WaitSeconds(CrystalTime);
    }

    IEnumerator ShowSale()
    {
        SellBurstLocation.SetActive(true);
        if (info is not SelectableAlienWrapper) yield break;
        fxLibrary.GetFactoryForProfile(SellPremiumCurrencyBurst).Create(SellBurstLocation.Transform, 0, Layers.UI);
        for (float elapsed = 0; elapsed < SaleTime; elapsed += World.Time.Delta)
        {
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
            audioPlayer.PlayClip(RewardBouncesClip, CVXAudioClipType.Menu, 1);
            yield return RunFor(animationTime, progress =>
            {
                RewardComp.LocalPosition = new(horizontalMotion.Evaluate(progress) * start.X, verticalMotion.Evaluate(progress) * start.Y, 0);
                RewardComp.LocalScale = new(scaleMotion.Evaluate(progress));
            });
        }
        toFinish.Finish();
        navOverlay.TriggerTrayButtonBounce(tab);
        audioPlayer.PlayClip(RewardBouncesIntoClip, CVXAudioClipType.Menu, 1);
    }

    /// <summary>Requests the new focus before it finishes the old one, so that the tray doesn't flicker in between.</summary>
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
