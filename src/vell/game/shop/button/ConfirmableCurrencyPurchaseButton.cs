using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Promise;
using R3;
using Vell.Framework.Localization;
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Game.Shop;

/// <summary>
/// A button with a price. It asks for a second tap, waits for the work that this starts, shows the outcome, and after a while the price again. It buys
/// nothing itself. The caller that creates a button must return it to its pool.
/// </summary>
public sealed partial class ConfirmableCurrencyPurchaseButton : VantrelInitializableBehaviour
{
    internal const string Template = "Prefabs/UI/ConfirmableCurrencyPurchaseButton";

    /// <summary>The pause after which a tap no longer belongs to the same series as the previous one.</summary>
    const float TapPauseSeconds = 1;

    public enum ConfirmableButtonState
    {
        /// <summary>Shows the price.</summary>
        INITIAL,

        /// <summary>Asks for another tap, which pays.</summary>
        CONFIRM,
        FAILED,
        LOADING,
        SUCCESS,

        /// <summary>No face.</summary>
        NULL,
    }

    public sealed class Config
    {
        /// <summary>Called on the first tap. Returns false if the purchase isn't possible.</summary>
        public Func<bool>? ExecuteOnAttempt { get; init; }
        public required Func<ConfirmResult> ExecuteOnConfirm { get; init; }

        /// <summary>The price.</summary>
        public required Observable<string?> Text { get; init; }

        /// <summary>What the price is for, in front of it. The question replaces this text.</summary>
        public string Purpose { get; init; } = "";

        /// <summary>Creates the icon in front of the price.</summary>
        public Observable<IFactory<UIRect, IFinishableRectContent>>? RectContentFactory { get; init; }
        public bool HighlightButton { get; init; }

        /// <summary>The colour of the button while it shows the price.</summary>
        public KitColor Color { get; init; } = KitColor.Amber;

        /// <summary>Asks for the second tap. If null, the button asks whether the player is sure.</summary>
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

    /// <summary>Whether a second tap is needed. If not, the first tap pays.</summary>
    [Authored] public bool doesConfirm = true;

    /// <summary>Seconds for which the question is visible.</summary>
    [Authored] public float ConfirmRevertTime = 5;

    /// <summary>Seconds for which an outcome is visible.</summary>
    [Authored] public float NonConfirmRevertTime = 1;

    /// <summary>The current user of the button may replace the sounds. The usual ones return with the next user.</summary>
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

    /// <summary>In real time, because game time slows down at a low frame rate.</summary>
    float lastTap;

    /// <summary>Raised when a face covers the whole button.</summary>
    public event Action<ConfirmableButtonState>? onFullyEnteredState;

    /// <summary>Whether fast taps do no harm. Otherwise each tap that comes too early restarts the time until one is accepted.</summary>
    public bool AllowsFastTaps { get; set; }

    /// <summary>Whether a tap on the price counts only after a pause in tapping. Taps in quick succession still mean an earlier price.</summary>
    public bool NeedsTapPause { get; set; }

    /// <summary>The second half of a double tap is never an answer, even if the finger then stays on the button and delays the question.</summary>
    bool IsTooEarly => targetState switch
    {
        ConfirmableButtonState.CONFIRM => transitionPercent < ReadableThreshold || SecondsSinceTap < PointerEvent.SecondTapTime,
        ConfirmableButtonState.INITIAL => NeedsTapPause && SecondsSinceTap < TapPauseSeconds,
        _ => false,
    };

    /// <summary>The least time since the last tap: a finger that is lifted now may have come down at the beginning of the previous frame.</summary>
    float SecondsSinceTap => World.Time.UnscaledNow - lastTap - World.Time.UnscaledDelta - World.Time.UnscaledDeltaBefore;

    /// <summary>Whether the button asks its question or waits for the work to end.</summary>
    public IDiscernibleValue<bool> IsVisualizingConfirm => isVisualizingConfirm;

    /// <summary>The colour of the button while it shows the price.</summary>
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
        // The question is just disappearing: it returns from where it is.
        if ((danglingState, targetState) == (ConfirmableButtonState.CONFIRM, ConfirmableButtonState.INITIAL))
        {
            Show(ConfirmableButtonState.CONFIRM, ConfirmRevertTime, 1 - transitionPercent);
            return;
        }
        // A question can be answered as soon as it can be read. All other faces must be fully visible.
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

    /// <summary>Disables the button and returns to the price. If work is still in progress, its outcome won't be shown.</summary>
    public void SetInactive()
    {
        (Button.Interactable, loading) = (false, null);
        StopRoutine(danglingRevertRoutine);
        if (danglingState == ConfirmableButtonState.NULL) RevertIfInactive();
    }

    public void Reactivate() => Button.Interactable = true;

    public void UpdatePrice(Observable<string?> price, string purpose = "")
    {
        this.purpose = purpose;
        priceSubscription?.Dispose();
        priceSubscription = price.Subscribe(ShowPrice);
    }

    /// <summary>Leaves out the text beside the spinning icon while the button waits, for places without room for it.</summary>
    public void DisableSyncingText() => SyncingText.SetActive(false);

    public void ReturnToPool()
    {
        Clean();
        (NeutralSound, PositiveSound, NegativeSound) = usualSounds;
        onFullyEnteredState = null;
        pool.Release(this);
    }

    protected override void Initialized() => usualSounds = (NeutralSound, PositiveSound, NegativeSound);

    /// <summary>Only resets the face: a button that was disabled before it became visible must stay disabled.</summary>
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
        // Stops only the return to the price. The question may still be appearing, and must become fully visible if the purchase isn't made.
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
            // By now the button may be invisible, disabled or used for something else.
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
        if (PriceText.Text != text && PriceText.Text.Length > 0) PriceBump.Play();
        PriceText.Text = FailureText.Text = text;
        // The price stays visible beside the question.
        QuestionText.Text = Join(question, price);

        static string Join(string text, string? price) => text.Length > 0 && price?.Length > 0 ? $"{text}  {price}" : text + price;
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
        if (clip != null) audioPlayer.PlayClipWithGroup(clip, audioMixerGroup: null, volume: 1);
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
