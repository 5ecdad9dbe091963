using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Promise;
using R3;
using Vell.Framework.Localization;
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Game.Shop;

/// <summary>
/// A button with a price. It asks for a second tap, waits for what the tap started, shows how that ended, and after a while the price again.
/// It buys nothing itself. Who creates one returns it to its pool.
/// </summary>
public sealed partial class ConfirmableCurrencyPurchaseButton : VantrelInitializableBehaviour
{
    internal const string Template = "Prefabs/UI/ConfirmableCurrencyPurchaseButton";

    /// <summary>Seconds between taps from which on they are no longer in a row.</summary>
    const float TapPause = 1;

    public enum ConfirmableButtonState
    {
        /// <summary>The price.</summary>
        INITIAL,

        /// <summary>One more tap pays.</summary>
        CONFIRM,
        FAILED,
        LOADING,
        SUCCESS,
        NULL,
    }

    public sealed class Config
    {
        /// <summary>Asked by the first tap; false: it can't be done.</summary>
        public Func<bool>? ExecuteOnAttempt { get; init; }
        public required Func<ConfirmResult> ExecuteOnConfirm { get; init; }

        /// <summary>The price.</summary>
        public required Observable<string?> Text { get; init; }

        /// <summary>What is done for it, before the price. The question takes its place.</summary>
        public string Purpose { get; init; } = "";

        /// <summary>What stands before the price.</summary>
        public Observable<IFactory<UIRect, IFinishableRectContent>>? RectContentFactory { get; init; }
        public bool HighlightButton { get; init; }

        /// <summary>Of the price.</summary>
        public KitColor Color { get; init; } = KitColor.Amber;

        /// <summary>What the second tap is asked for; null: whether the player is sure.</summary>
        public string? Question { get; init; }
    }

    [Authored] public Button Button = null!;
    [Authored] public Image PriceFrame = null!;
    [Authored] public Label PriceText = null!;
    [Authored] public Label FailureText = null!;
    [Authored] public Label QuestionText = null!;
    [Authored] public UIRect CurrencyRectContent = null!;
    [Authored] public SceneObject SyncingText = null!;
    [Authored] public SceneObject Highlight = null!;
    [Authored] public Bump PriceBump = null!;

    /// <summary>False: the first tap pays.</summary>
    [Authored] public bool doesConfirm = true;

    /// <summary>Seconds that the question stays.</summary>
    [Authored] public float ConfirmRevertTime = 5;

    /// <summary>Seconds that an outcome stays.</summary>
    [Authored] public float NonConfirmRevertTime = 1;

    /// <summary>Who uses the button may set sounds of their own; the next user hears the usual ones.</summary>
    [Authored] public AudioClip? NeutralSound, PositiveSound, NegativeSound;

    [Inject] readonly PoolingService pool = null!;
    [Inject] readonly AudioPlayer audioPlayer = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;

    readonly DiscernibleStruct<bool> isVisualizingConfirm = new(false);
    (AudioClip? Neutral, AudioClip? Positive, AudioClip? Negative) usualSounds;
    Func<bool>? onAttempt;
    string purpose = "", question = "";
    Func<ConfirmResult> onConfirm = null!;
    IDisposable? priceSubscription, iconSubscription;
    IFinishableRectContent? icon;
    IPromise? loading;

    /// <summary>In real time: game time goes slower at few frames a second.</summary>
    float lastTap;

    /// <summary>A face has taken the whole button.</summary>
    public event Action<ConfirmableButtonState>? onFullyEnteredState;

    /// <summary>Little is at stake. Otherwise each tap that is too early for an answer puts it off.</summary>
    public bool AllowsFastTaps { get; set; }

    /// <summary>Whoever taps in a row still means an earlier price, and isn't asked.</summary>
    public bool NeedsTapPause { get; set; }

    /// <summary>The second half of a double tap is no answer, even if it rests on the button and so holds the question back.</summary>
    bool IsTooEarly => targetState switch
    {
        ConfirmableButtonState.CONFIRM => transitionPercent < ReadableThreshold || SinceTap < PointerEvent.SecondTapTime,
        ConfirmableButtonState.INITIAL => NeedsTapPause && SinceTap < TapPause,
        _ => false,
    };

    /// <summary>Seconds that have passed for certain: a finger that is lifted now may have come down at the beginning of the frame before.</summary>
    float SinceTap => World.Time.UnscaledNow - lastTap - World.Time.UnscaledDelta - World.Time.UnscaledDeltaBefore;

    /// <summary>From the question to the end of the work.</summary>
    public IDiscernibleValue<bool> IsVisualizingConfirm => isVisualizingConfirm;

    /// <summary>Of the price.</summary>
    public KitColor Color
    {
        set => PriceFrame.Sprite = World.Resources.Load<Sprite>($"kit/frames/button_{value.ToString().ToLowerInvariant()}");
    }

    public void ClickButton()
    {
        if (IsTooEarly)
        {
            if (!AllowsFastTaps) lastTap = World.Time.UnscaledNow;
            Play(NeutralSound);
            return;
        }
        lastTap = World.Time.UnscaledNow;
        // The question is just leaving: it turns round where it is.
        if ((danglingState, targetState) == (ConfirmableButtonState.CONFIRM, ConfirmableButtonState.INITIAL))
        {
            Show(ConfirmableButtonState.CONFIRM, ConfirmRevertTime, 1 - transitionPercent);
            return;
        }
        // A question can be answered as soon as it can be read; all else has to be there.
        if (danglingState != ConfirmableButtonState.NULL && targetState != ConfirmableButtonState.CONFIRM) return;
        switch (targetState)
        {
            case ConfirmableButtonState.INITIAL when onAttempt?.Invoke() == false:
                Play(NeutralSound);
                Show(ConfirmableButtonState.FAILED, NonConfirmRevertTime);
                break;
            case ConfirmableButtonState.INITIAL when doesConfirm:
                Play(NeutralSound);
                Show(ConfirmableButtonState.CONFIRM, ConfirmRevertTime);
                break;
            case ConfirmableButtonState.INITIAL or ConfirmableButtonState.CONFIRM:
                Confirm();
                break;
            case ConfirmableButtonState.FAILED:
                Play(NegativeSound);
                Show(ConfirmableButtonState.INITIAL);
                break;
            case ConfirmableButtonState.SUCCESS:
                Show(ConfirmableButtonState.INITIAL);
                break;
        }
    }

    /// <summary>Switches the button off and back to its price; what is still going on no longer shows.</summary>
    public void SetInactive()
    {
        (Button.Interactable, loading) = (false, null);
        StopRoutine(danglingRevertRoutine);
        if (danglingState == ConfirmableButtonState.NULL) RevertIfInactive();
    }

    public void Reactivate() => Button.Interactable = true;

    public void UpdatePrice(Observable<string?> withNewPrice, string purpose = "")
    {
        this.purpose = purpose;
        priceSubscription?.Dispose();
        priceSubscription = withNewPrice.Subscribe(ShowPrice);
    }

    /// <summary>For places too small for words while the button waits.</summary>
    public void DisableSyncingText() => SyncingText.SetActive(false);

    public void ReturnToPool()
    {
        Clean();
        (NeutralSound, PositiveSound, NegativeSound) = usualSounds;
        onFullyEnteredState = null;
        pool.Release(this);
    }

    protected override void Initialized() => usualSounds = (NeutralSound, PositiveSound, NegativeSound);

    /// <summary>Also a button that is switched off may come into sight, and stays off.</summary>
    protected override void InitializedThenEnabled() => Reset();

    protected override void Destroyed() => Clean();

    void Configure(Config config)
    {
        Initialize();
        Reset();
        Reactivate();
        (onAttempt, onConfirm) = (config.ExecuteOnAttempt, config.ExecuteOnConfirm);
        (AllowsFastTaps, NeedsTapPause) = (false, false);
        SyncingText.SetActive(true);
        Highlight.SetActive(config.HighlightButton);
        Color = config.Color;
        question = config.Question ?? localizationHelper.GetLocalizedString("element_purchasebutton_sure", "menu");
        PriceText.Text = "";
        UpdatePrice(config.Text, config.Purpose);
        CurrencyRectContent.Object.SetActive(false);
        iconSubscription = config.RectContentFactory?.Subscribe(ShowIcon);
    }

    void Confirm()
    {
        Play(PositiveSound);
        // The question may still be on its way, where it has to arrive if nothing comes of this.
        StopRoutine(danglingRevertRoutine);
        var (isConfirmed, promise) = onConfirm();
        if (!isConfirmed) return;
        if (promise?.IsPending() != true)
        {
            Show(promise?.IsRejected() == true ? ConfirmableButtonState.FAILED : ConfirmableButtonState.SUCCESS, NonConfirmRevertTime);
            return;
        }
        loading = promise;
        Show(ConfirmableButtonState.LOADING);
        promise.Done(() => Finish(ConfirmableButtonState.SUCCESS)).Fail(_ => Finish(ConfirmableButtonState.FAILED));

        void Finish(ConfirmableButtonState outcome)
        {
            // The button may be out of sight, switched off or have another user by now.
            if (loading == promise && IsActiveAndEnabled) Show(outcome, NonConfirmRevertTime);
        }
    }

    void Reset()
    {
        loading = null;
        ShowPriceAtOnce();
    }

    void ShowPrice(string? price)
    {
        string text = Join(purpose, price);
        if (PriceText.Text != text && PriceText.Text.Length > 0) PriceBump.Hit();
        PriceText.Text = FailureText.Text = text;
        // Whoever is asked still sees what it costs.
        QuestionText.Text = Join(question, price);

        static string Join(string words, string? price) => words.Length > 0 && price?.Length > 0 ? $"{words}  {price}" : words + price;
    }

    void ShowIcon(IFactory<UIRect, IFinishableRectContent> factory)
    {
        CurrencyRectContent.Object.SetActive(true);
        icon?.Finish();
        icon = factory.Create(CurrencyRectContent);
        icon.RectContents.LocalScale = Vector3.One;
    }

    void Clean()
    {
        priceSubscription?.Dispose();
        iconSubscription?.Dispose();
        icon?.Finish();
        (priceSubscription, iconSubscription, icon, loading) = (null, null, null, null);
    }

    void Play(AudioClip? clip)
    {
        if (clip != null) audioPlayer.PlayClipWithGroup(clip, null, 1);
    }

    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
        : PooledFactory<ConfirmableCurrencyPurchaseButton>(instantiator, pool, poolRoot, Template, madeInAdvance: 2)
    {
        /// <summary>The button fills the container.</summary>
        public ConfirmableCurrencyPurchaseButton Create(Config config, UIRect parentContainer)
        {
            var button = Claim();
            button.Transform.SetParent(parentContainer, keepWorldPlace: false);
            ((UIRect)button.Transform).FillParentContainer();
            (button.Transform.LocalScale, button.Transform.LocalRotation) = (Vector3.One, Quaternion.Identity);
            button.Configure(config);
            return button;
        }
    }
}
