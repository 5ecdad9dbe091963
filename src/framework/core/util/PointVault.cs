using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Framework.Core;

/// <summary>
/// Stores points by type. Withdrawals use the newest deposits first. While a freeze lens exists, points can't be deposited or withdrawn.
/// </summary>
public class PointVault<T> where T : struct
{
    readonly List<PointVaultDatum> allDeposits = [];
    readonly DiscernibleStruct<decimal> _discernibleTotal = new();
    readonly OrderedDictionary<T, DiscernibleStruct<decimal>> observablesByType = [];
    readonly LensManager<Lens> _freezeVaultLensManager = new();

    /// <param name="DamageType">The type of the points, whatever they stand for.</param>
    public record struct PointVaultDatum(decimal Amount, T DamageType);

    public IDiscernibleValue<decimal> TotalCount => _discernibleTotal;

    bool IsFrozen => _freezeVaultLensManager.AnyLensesExist();

    public Lens RequestVaultFreeze() => _freezeVaultLensManager.CreateLens();

    /// <summary>Returns the number of points of a type. It can be observed even before the first deposit.</summary>
    public IDiscernibleValue<decimal> GetObservableCount(T type) => GetOrCreateObservableCount(type);

    public void Deposit(T type, decimal points)
    {
        if (IsFrozen) return;
        allDeposits.Add(new(points, type));
        Change(GetOrCreateObservableCount(type), points);
        Change(_discernibleTotal, points);
    }

    /// <summary>Withdraws up to this many points of any type. Returns the number of points withdrawn.</summary>
    public decimal TryWithdraw(decimal points) => AttemptWithdraw(points, null);

    /// <summary>Withdraws up to this many points of one type. Returns the number of points withdrawn.</summary>
    public decimal TryWithdraw(decimal points, T type) => AttemptWithdraw(points, type);

    /// <summary>Empties the vault, even a frozen one.</summary>
    public void ClearVault()
    {
        allDeposits.Clear();
        foreach (var count in observablesByType.Values.ToArray()) count.UpdateValue(0);
        _discernibleTotal.UpdateValue(0);
    }

    /// <summary>Withdraws all points of the given types, or of all types if none is given. Returns the sum for each type.</summary>
    public List<PointVaultDatum> WithdrawAll(params IEnumerable<T> damageTypes)
    {
        if (IsFrozen) return [];
        var requestedTypes = damageTypes.ToHashSet();
        var sums = new OrderedDictionary<T, decimal>();
        for (int i = allDeposits.Count - 1; i >= 0; i--)
        {
            var (amount, type) = allDeposits[i];
            if (requestedTypes.Count > 0 && !requestedTypes.Contains(type)) continue;
            sums[type] = sums.GetValueOrDefault(type) + amount;
            allDeposits.RemoveAt(i);
        }

        foreach (var type in sums.Keys) GetOrCreateObservableCount(type).UpdateValue(0);
        Change(_discernibleTotal, -sums.Values.Sum());
        return [.. sums.Select(sum => new PointVaultDatum(sum.Value, sum.Key))];
    }

    decimal AttemptWithdraw(decimal points, T? type)
    {
        if (IsFrozen) return 0;
        decimal withdrawn = 0;
        var takenByType = new OrderedDictionary<T, decimal>();
        for (int i = allDeposits.Count - 1; i >= 0 && withdrawn < points; i--)
        {
            var deposit = allDeposits[i];
            if (type is { } requestedType && !EqualityComparer<T>.Default.Equals(deposit.DamageType, requestedType)) continue;

            decimal takenAmount = Math.Min(deposit.Amount, points - withdrawn);
            if (takenAmount < deposit.Amount) allDeposits[i] = deposit with { Amount = deposit.Amount - takenAmount };
            else allDeposits.RemoveAt(i);
            takenByType[deposit.DamageType] = takenByType.GetValueOrDefault(deposit.DamageType) + takenAmount;
            withdrawn += takenAmount;
        }

        Change(_discernibleTotal, -withdrawn);
        foreach (var (kind, takenAmount) in takenByType) Change(GetOrCreateObservableCount(kind), -takenAmount);
        return withdrawn;
    }

    DiscernibleStruct<decimal> GetOrCreateObservableCount(T type)
    {
        if (observablesByType.TryGetValue(type, out var count)) return count;
        count = new();
        observablesByType.Add(type, count);
        return count;
    }

    static void Change(DiscernibleStruct<decimal> count, decimal difference) => count.UpdateValue(count.Current + difference);
}
