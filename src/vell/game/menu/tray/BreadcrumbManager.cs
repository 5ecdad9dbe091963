using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Online;
using Vell.Game.WorldMap;

namespace Vell.Game.Menu;

/// <summary>What waits for the player: how much is new, and hints. What a reward screen has yet to show is held back and counts when it lands.</summary>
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
    public IDiscernibleValue<int> NewAbility => GetObservable(BreadcrumbCountType.ABILITY)!;
    public IDiscernibleValue<int> NewTorks => GetObservable(BreadcrumbCountType.TORK)!;

    /// <summary>True while the account still needs a password.</summary>
    public IDiscernibleValue<bool> AccountSecure => GetObservable(BreadcrumbFlagType.ACCOUNT_SECURE)!;

    /// <summary>True while there are opponents that the player hasn't seen.</summary>
    public IDiscernibleValue<bool> QuickplayRefreshed => GetObservable(BreadcrumbFlagType.QUICKPLAY_REFRESHED)!;

    public IDiscernibleValue<int>? GetObservable(BreadcrumbCountType fromType)
    {
        Initialize();
        return counts.GetValueOrDefault(fromType);
    }

    public IDiscernibleValue<bool>? GetObservable(BreadcrumbFlagType fromType)
    {
        Initialize();
        return fromType switch
        {
            BreadcrumbFlagType.ACCOUNT_SECURE => accountSecure,
            BreadcrumbFlagType.QUICKPLAY_REFRESHED => quickplayRefreshed,
            _ => null,
        };
    }

    /// <summary>The sign beside a count.</summary>
    public Sprite GetSprite(BreadcrumbCountType fromType) =>
        World.Resources.Load<Sprite>(fromType == BreadcrumbCountType.LOOT ? "kit/icons/crystal_common" : "kit/icons/tab_team");

    /// <summary>Leaves one element of this kind out of its count for as long as the lens lives.</summary>
    public Lens RequestOverrideLens(ISelectableElement fromType)
    {
        Initialize();
        var lens = countOverrides[KindOf(fromType)].CreateLens();
        lens.Always(UpdateTotals);
        UpdateTotals();
        return lens;
    }

    /// <summary>Counts anew. The inventory does not tell when something came or was looked at: who changes that calls this.</summary>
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

    // A game that lives on one device is no safer with a password.
    void UpdateAccount() => accountSecure.UpdateValue(server is not { IsInProcess: true } && !profileLinker.IsAccountSecuredWithPassword);
    void UpdateQuickPlay() => quickplayRefreshed.UpdateValue(!quickPlayManager.BreadcrumbViewed);

    int CountNew(BreadcrumbCountType type) => type switch
    {
        BreadcrumbCountType.LOOT => inventory.GetNewLootCount(),
        BreadcrumbCountType.CHARACTER => inventory.GetNewCharacterCount(),
        BreadcrumbCountType.ABILITY => inventory.GetNewWeaponCount(),
        _ => inventory.GetNewAlienCount(),
    };

    static BreadcrumbCountType KindOf(ISelectableElement element) => element switch
    {
        SelectableLootWrapper => BreadcrumbCountType.LOOT,
        SelectableCharacterWrapper => BreadcrumbCountType.CHARACTER,
        SelectableEquipmentWrapper => BreadcrumbCountType.ABILITY,
        _ => BreadcrumbCountType.TORK,
    };
}
