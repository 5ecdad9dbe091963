using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Online;
using Vell.Game.WorldMap;

namespace Vell.Game.Menu;

/// <summary>Counts what is new for the player, and provides flags for hints. Rewards that haven't been shown yet are excluded until their animation has ended.</summary>
public sealed class BreadcrumbManager : VantrelInitializableBehaviour
{
    [Inject] readonly IReadableInventory inventory = null!;
    [Inject] readonly IUserProfileLinker profileLinker = null!;
    [Inject] readonly QuickPlayManager quickPlayManager = null!;
    [InjectOptional] readonly ServerAddress? server;

    readonly Dictionary<BreadcrumbCountType, DiscernibleStruct<int>> counts = [];
    readonly Dictionary<BreadcrumbCountType, LensManager<Lens>> countOverrides = [];
    readonly DiscernibleStruct<bool> accountSecure = new(false), quickplayRefreshed = new(false);

    public IDiscernibleValue<int> NewLoot => GetObservable(BreadcrumbCountType.LOOT)!;
    public IDiscernibleValue<int> NewCharacters => GetObservable(BreadcrumbCountType.CHARACTER)!;

    /// <summary>The number of new pieces of equipment.</summary>
    public IDiscernibleValue<int> NewAbility => GetObservable(BreadcrumbCountType.ABILITY)!;

    /// <summary>The number of new aliens.</summary>
    public IDiscernibleValue<int> NewTorks => GetObservable(BreadcrumbCountType.TORK)!;

    /// <summary>Whether the account still needs a password, contrary to the name.</summary>
    public IDiscernibleValue<bool> AccountSecure => GetObservable(BreadcrumbFlagType.ACCOUNT_SECURE)!;

    /// <summary>Whether there are opponents that the player hasn't seen.</summary>
    public IDiscernibleValue<bool> QuickplayRefreshed => GetObservable(BreadcrumbFlagType.QUICKPLAY_REFRESHED)!;

    public IDiscernibleValue<int>? GetObservable(BreadcrumbCountType type)
    {
        Initialize();
        return counts.GetValueOrDefault(type);
    }

    public IDiscernibleValue<bool>? GetObservable(BreadcrumbFlagType type)
    {
        Initialize();
        return type switch
        {
            BreadcrumbFlagType.ACCOUNT_SECURE => accountSecure,
            BreadcrumbFlagType.QUICKPLAY_REFRESHED => quickplayRefreshed,
            _ => null,
        };
    }

    /// <summary>The icon beside a count.</summary>
    public Sprite GetSprite(BreadcrumbCountType type) =>
        World.Resources.Load<Sprite>(type == BreadcrumbCountType.LOOT ? "kit/icons/crystal_common" : "kit/icons/tab_team");

    /// <summary>Excludes one element of this kind from its count until the lens is finished.</summary>
    public Lens RequestOverrideLens(ISelectableElement element)
    {
        Initialize();
        var lens = countOverrides[GetCountType(element)].CreateLens();
        lens.Always(UpdateTotals);
        UpdateTotals();
        return lens;
    }

    /// <summary>Counts again. The inventory doesn't report when an item is added or looked at, so the code that does so must call this.</summary>
    public void UpdateTotals()
    {
        Initialize();
        foreach (var (type, count) in counts) count.UpdateValue(CountNew(type) - countOverrides[type].TypedLenses.Count);
    }

    protected override void Initialized()
    {
        foreach (var type in Enum.GetValues<BreadcrumbCountType>())
        {
            counts[type] = new(CountNew(type));
            countOverrides[type] = new();
        }
        profileLinker.OnAccountSecure += UpdateAccount;
        UpdateAccount();
        quickPlayManager.OnViewedStateUpdated += UpdateQuickPlay;
        UpdateQuickPlay();
    }

    protected override void Destroyed()
    {
        if (!IsInitialized) return;
        profileLinker.OnAccountSecure -= UpdateAccount;
        quickPlayManager.OnViewedStateUpdated -= UpdateQuickPlay;
    }

    // An account on the server within the game exists only on this device: a password would make it no safer.
    void UpdateAccount() => accountSecure.UpdateValue(server is not { IsInProcess: true } && !profileLinker.IsAccountSecuredWithPassword);
    void UpdateQuickPlay() => quickplayRefreshed.UpdateValue(!quickPlayManager.BreadcrumbViewed);

    int CountNew(BreadcrumbCountType type) => type switch
    {
        BreadcrumbCountType.LOOT => inventory.GetNewLootCount(),
        BreadcrumbCountType.CHARACTER => inventory.GetNewCharacterCount(),
        BreadcrumbCountType.ABILITY => inventory.GetNewWeaponCount(),
        _ => inventory.GetNewAlienCount(),
    };

    static BreadcrumbCountType GetCountType(ISelectableElement element) => element switch
    {
        SelectableLootWrapper => BreadcrumbCountType.LOOT,
        SelectableCharacterWrapper => BreadcrumbCountType.CHARACTER,
        SelectableEquipmentWrapper => BreadcrumbCountType.ABILITY,
        _ => BreadcrumbCountType.TORK,
    };
}
