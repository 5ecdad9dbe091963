using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Game.Rewards;

/// <summary>
/// Celebrates one thing that came: an alien or hero comes to life first, and then everything flies to the tab where the player will find
/// it. What was sold again at once turns into gems instead.
/// </summary>
public sealed partial class RewardPanel : SequencePanel, ITierProvider, ISelectableElementProvider
{
    internal const string Template = "Prefabs/UI/RewardPanel";

    /// <summary>Seconds to look at a crystal, before anything else happens, however great the hurry.</summary>
    const float CrystalTime = .7f;

    /// <summary>Seconds that a sale is to be seen, however great the hurry.</summary>
    const float SaleTime = 1;

    /// <param name="toFinish">Finished when the element has landed in its tab.</param>
    /// <param name="skipWhiteFadeIn">False where the screen is white already.</param>
    /// <param name="sold">It was sold again at once.</param>
    public readonly record struct Config(ISelectableElement reward, Lens toFinish, bool skipWhiteFadeIn, bool sold);

    /// <summary>The card that flies, with the element's small picture and its signs.</summary>
    [Authored] public UIRect RewardComp = null!;
    [Authored] public UIRect RewardAvatarArea = null!;
    [Authored] public UIRect InfoArea = null!;

    /// <summary>Crystals fly without a card.</summary>
    [Authored] public UIRect CrystalArea = null!;
    [Authored] public SceneObject CardArea = null!;

    /// <summary>At the foot of a hero's card; others have their level there.</summary>
    [Authored] public Label cardName = null!;
    [Authored] public SceneObject SellBurstLocation = null!;
    [Authored] public ParticleEffectScriptable SellPremiumCurrencyBurst = null!;
    [Authored] public AudioClip? RewardBouncesClip;
    [Authored] public AudioClip? RewardBouncesIntoClip;
    [Authored] public float initialWaitTime = .1f;
    [Authored] public float animationTime = 1;
    [Authored] public float waitBeforeFinish = .5f;

    /// <summary>What is left of the way to the tab, in parts of it, and the card's size.</summary>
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
            // The next screen comes even when something is missing for this one.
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
        for (float passed = 0; passed < SaleTime; passed += World.Time.Delta)
        {
            RewardComp.LocalScale = new(1 - Ease.In.Apply(passed * 4));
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
            yield return RunFor(animationTime, part =>
            {
                RewardComp.LocalPosition = new(horizontalMotion.Evaluate(part) * start.X, verticalMotion.Evaluate(part) * start.Y, 0);
                RewardComp.LocalScale = new(scaleMotion.Evaluate(part));
            });
        }
        toFinish.Finish();
        navOverlay.TriggerTrayButtonBounce(tab);
        audioPlayer.PlayClip(RewardBouncesIntoClip, CVXAudioClipType.Menu, 1);
    }

    /// <summary>The new wish is made first, so that the tray does not flicker between the two.</summary>
    void Focus(int priority, NavigablePanelScriptable? tab)
    {
        var next = navOverlay.RequestButton(priority, tab);
        focus?.Finish();
        focus = next;
    }

    public sealed class Pool : MemoryPool<Config, RewardPanel>
    {
        protected override void Spawned(Config config, RewardPanel panel) => panel.Configure(config);
    }

    /// <summary>The stars that appear one by one.</summary>
    public sealed class StarPool : MemoryPool<Transform>;
}
