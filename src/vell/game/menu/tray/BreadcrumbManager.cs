using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>How much is new for the player. What a reward screen has yet to show is held back and counts when it lands.</summary>
public sealed class BreadcrumbManager : VantrelInitializableBehaviour
{
    [Inject] readonly IReadableInventory inventory = null!;

    readonly Dictionary<BreadcrumbCountType, DiscernibleStruct<int>> counts = [];
    readonly Dictionary<BreadcrumbCountType, LensManager<Lens>> countOverrides = [];

    public IDiscernibleValue<int> NewLoot => GetObservable(BreadcrumbCountType.LOOT)!;
    public IDiscernibleValue<int> NewCharacters => GetObservable(BreadcrumbCountType.CHARACTER)!;
    public IDiscernibleValue<int> NewAbility => GetObservable(BreadcrumbCountType.ABILITY)!;
    public IDiscernibleValue<int> NewTorks => GetObservable(BreadcrumbCountType.TORK)!;

    public IDiscernibleValue<int>? GetObservable(BreadcrumbCountType fromType)
    {
        Initialize();
        return counts.GetValueOrDefault(fromType);
    }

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
    }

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
        _ => BreadcrumbCountType.TORK,
    };
}
