using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Services;

namespace Vell.Game.Menu;

/// <summary>
/// The bar with the player's currencies at the top of the screen. Screens request lenses to hide or disable it, or to exclude an amount from the
/// displayed total until it has arrived there.
/// </summary>
public sealed partial class GameHud : VantrelInitializableBehaviour
{
    internal const string Template = "Prefabs/UI/GameHud", IsShown = "Active", LeadsToShop = "LeadsToShop", Wiggles = "Wiggle";

    [Authored] public Canvas Canvas = null!;
    [Authored] public UIRect ContentLayout = null!;

    /// <summary>The display of the basic currency.</summary>
    [Authored] public Animator SoftCurrencyAnimator = null!;

    /// <summary>The display of the premium currency.</summary>
    [Authored] public Animator HardCurrencyAnimator = null!;
    [Authored] public Animator? Animator;
    [Authored] public CanvasGroup? FadeGroup;
    [Authored] public UIRect? DebugVersionTextContainer;

    [Inject] readonly Instantiator instantiator = null!;
    [Inject] readonly Foreground foreground = null!;
    [InjectOptional] readonly IVersionPathProvider? versionPathProvider;
    [InjectOptional] readonly IReleaseBuildService? releaseBuildService;

    readonly LensManager<GameHUDLens> configurationLenses = new();
    readonly Dictionary<CurrencyType, LensManager<CurrencyDisplayLens>> currencyHoldLenses = [];
    readonly Dictionary<CurrencyType, LensManager<Lens>> currencyFreezeLenses = [];

    public event Action? OnCurrencyHoldUpdate;
    public event Action? OnCurrencyFreezeUpdate;

    public GameHUDLens RequestLens(int priority, bool isVisible, bool IsInteractable)
    {
        var lens = configurationLenses.CreateLens();
        (lens.Priority, lens.IsVisible, lens.IsInteractable) = (priority, isVisible, IsInteractable);
        UpdateState();
        lens.Always(UpdateState);
        return lens;
    }

    /// <summary>Excludes an amount from the displayed total until the returned lens is finished.</summary>
    /// <param name="jumpTo">Whether a new total is displayed at once instead of being counted to. The lens with the highest priority decides.</param>
    public IDestructibleLens RequestCurrencyDisplayLens(int priority, int subtractFromTotal, CurrencyType type, bool jumpTo)
    {
        Initialize();
        var lens = currencyHoldLenses[type].CreateLens();
        (lens.Priority, lens.SubtractFromTotal, lens.JumpTo) = (priority, subtractFromTotal, jumpTo);
        OnCurrencyHoldUpdate?.Invoke();
        lens.Always(() => OnCurrencyHoldUpdate?.Invoke());
        return lens;
    }

    /// <summary>Keeps the displayed total as it is until the returned lens is finished.</summary>
    public IDestructibleLens RequestCurrencyFreezeLens(CurrencyType type)
    {
        Initialize();
        var lens = currencyFreezeLenses[type].CreateLens();
        OnCurrencyFreezeUpdate?.Invoke();
        lens.Always(() => OnCurrencyFreezeUpdate?.Invoke());
        return lens;
    }

    /// <summary>Returns the amount that all lenses together exclude from the displayed total.</summary>
    public int GetSubtractedLensValue(CurrencyType type)
    {
        Initialize();
        return currencyHoldLenses[type].SumLensValues(static lens => lens.SubtractFromTotal);
    }

    /// <summary>Whether the displayed total stays as it is, whatever happens to the real one.</summary>
    public bool IsCurrencyFrozen(CurrencyType type)
    {
        Initialize();
        return currencyFreezeLenses[type].AnyLensesExist();
    }

    /// <summary>Whether a new total is displayed at once instead of being counted to.</summary>
    public bool GetJumpToCurrency(CurrencyType type)
    {
        Initialize();
        return currencyHoldLenses[type].Winner(static lens => lens.Priority)?.JumpTo ?? true;
    }

    public void UpdateState()
    {
        var winner = configurationLenses.Winner(static lens => lens.Priority);
        bool isInteractable = !foreground.LocksBelow && (winner?.IsInteractable ?? true);
        if (FadeGroup.IsAlive()) FadeGroup.Interactable = isInteractable;
        if (!Animator.IsAlive()) return;
        Animator.SetBool(IsShown, winner?.IsVisible ?? true);
        Animator.SetBool(LeadsToShop, isInteractable);
    }

    /// <summary>The icon of a currency in the bar, to which rewards fly. Null if there is none.</summary>
    public Transform? GetCurrencyIcon(CurrencyType type) =>
        (type == CurrencyType.PremiumCurrency ? HardCurrencyAnimator : SoftCurrencyAnimator).Object.GetInChildren<Bump>()?.Transform;

    /// <summary>Shakes the display of a currency of which the player has too little.</summary>
    public void InsufficientCurrency(CurrencyType currencyType)
    {
        if (currencyType == CurrencyType.PremiumCurrency) HardCurrencyAnimator.SetTrigger(Wiggles);
        else if (currencyType == CurrencyType.BasicCurrency) SoftCurrencyAnimator.SetTrigger(Wiggles);
    }

    protected override void Initialized()
    {
        Canvas.Camera = Camera.Main;
        foreground.OnChange += UpdateState;
        UpdateState();
        foreach (var type in Enum.GetValues<CurrencyType>())
        {
            currencyHoldLenses.Add(type, new());
            currencyFreezeLenses.Add(type, new());
        }
        // These lenses are never finished: through them, totals are counted to unless another lens asks for a jump.
        RequestCurrencyDisplayLens(priority: 0, subtractFromTotal: 0, CurrencyType.PremiumCurrency, jumpTo: false);
        RequestCurrencyDisplayLens(priority: 0, subtractFromTotal: 0, CurrencyType.BasicCurrency, jumpTo: false);
        ShowVersion();
    }

    protected override void Destroyed() => foreground.OnChange -= UpdateState;

    void ShowVersion()
    {
        if (releaseBuildService is not { IsReleaseBuild: false } || versionPathProvider == null || !DebugVersionTextContainer.IsAlive()) return;
        if (World.Resources.TryLoad<SceneObject>(versionPathProvider.TemplatePath) is { } version) instantiator.Copy(version, DebugVersionTextContainer);
    }
}
