using System.Collections;
using Kestra.Vantrel.Util.Promise;
using R3;
using Vell.Framework.Presentation;

namespace Kestra.Vantrel;

/// <summary>An entry of the shop, initially hidden. Templates may leave out any of its parts, and two texts may share a label.</summary>
public sealed partial class ShopPurchasableButton : VantrelInitializableBehaviour, IShopPurchasableButton
{
    /// <summary>A state of the animator.</summary>
    public const string Off = "ShopPurchasableButtonOff", Idle = "ShopPurchasableButtonIdle";

    /// <summary>A parameter of the animator.</summary>
    public const string IsShown = "Active", IsUsable = "Interactable";

    public sealed class Config
    {
        public Observable<bool>? ShowPointyFinger { get; init; }
        public TitleAndDescriptionConfig TitleAndDescription { get; init; }
        public Observable<string>? LocalizedCost { get; init; }
        public Observable<string>? LocalizedFeatureText { get; init; }
        public Observable<bool>? IsInteractable { get; init; }
        public Observable<IFactory<UIRect, IFinishableRectContent>>? IconFactory { get; init; }
        public Action? OnClicked { get; init; }
        public bool IsHighlighted { get; init; }
        public bool IsSmall { get; init; }
        public ShopBanner.Factory? BannerFactory { get; init; }
        public ShopPanelContext? ShopPanelContext { get; init; }

        /// <summary>Additional data for components of the button, such as the currency of the price.</summary>
        public IVantrelWrapper? Extras { get; init; }
        public required UIRect UnderTransform { get; init; }
    }

    /// <summary>The place of the icon.</summary>
    [Authored] public UIRect? PurchaseAvatarSlot;
    [Authored] public Label? PurchasableTitleText;
    [Authored] public string TitleStyle = "";
    [Authored] public Label? PurchasableDescriptionText;
    [Authored] public string DescriptionStyle = "";

    /// <summary>Active only if there is a price.</summary>
    [Authored] public SceneObject? PurchasablePriceComp;
    [Authored] public Label? PurchasablePriceText;
    [Authored] public string PriceStyle = "";
    [Authored] public Button Button = null!;
    [Authored] public Animator Animator = null!;

    /// <summary>Active only if there is a badge text.</summary>
    [Authored] public SceneObject? FeaturedComp;
    [Authored] public Label? FeaturedLabel;
    [Authored] public UIRect? BannerParent;
    [Authored] public UIRect buttonHighlightRect = null!;

    [Inject] readonly Lazy<IShopControllerService> shopService = null!;

    /// <summary>Also true while the entry is hidden.</summary>
    readonly ReactiveProperty<bool> isEnteringOrExiting = new(true);
    readonly ReactiveProperty<Config?> config = new(null);
    readonly RichTextStringCombinator textCombinator = new();
    DisposableBag subscriptions;
    IDisposable? pointyFinger;
    ShopBanner? banner;

    /// <summary>The icon.</summary>
    IFinishableRectContent? avatar;
    Pool? pool;

    public UIRect LayoutRect => (UIRect)Transform;
    public ReadOnlyReactiveProperty<Config?> CurrentConfig => config;

    public IPromise ShowSelf(bool immediate = false) => PlayTransition(isShown: true, immediate);
    public IPromise HideSelf() => PlayTransition(isShown: false, immediate: false);

    public void Finish()
    {
        var originalPool = pool;
        pool = null;
        if (originalPool != null) originalPool.Despawn(this);
        else Object.Destroy();
    }

    IPromise PlayTransition(bool isShown, bool immediate)
    {
        var promise = new Deferred();
        StartRoutine(PlayTransition(isShown, immediate, promise));
        return promise;
    }

    IEnumerator PlayTransition(bool isShown, bool immediate, Deferred promise)
    {
        Animator.SetBool(IsShown, isShown);
        if (immediate) Animator.Play(Idle);
        else
        {
            isEnteringOrExiting.Value = true;
            while (!Animator.IsInState(isShown ? Idle : Off) || Animator.IsInTransition()) yield return null;
        }
        isEnteringOrExiting.Value = !isShown;
        promise.Resolve();
    }

    public sealed class Factory : Factory<Config, ShopPurchasableButton>;

    public sealed class Pool : MemoryPool<Config, ShopPurchasableButton>
    {
        protected override void Spawned(Config config, ShopPurchasableButton button)
        {
            button.Transform.SetParent(config.UnderTransform, keepWorldPlace: false);
            button.Transform.LocalScale = Vector3.One;
            // Resets the button to its hidden state. The shop shows it when the list is complete.
            button.Animator.SetBool(IsShown, false);
            button.Initialize();
            button.Configure(config);
            button.pool = this;
        }

        protected override void Despawned(ShopPurchasableButton button) => button.Configure(config: null);
    }
}
