using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Framework.Core;

/// <summary>
/// Keeps deposits of points by kind and pays withdrawals from the newest ones first. While a freeze is held, nothing goes in or out.
/// </summary>
public class PointVault<T> where T : struct
{
    readonly List<PointVaultDatum> allDeposits = [];
    readonly DiscernibleStruct<decimal> _discernibleTotal = new();
    readonly OrderedDictionary<T, DiscernibleStruct<decimal>> observablesByType = [];
    readonly LensManager<Lens> _freezeVaultLensManager = new();

    public record struct PointVaultDatum(decimal Amount, T DamageType);

    public IDiscernibleValue<decimal> TotalCount => _discernibleTotal;

    bool IsFrozen => _freezeVaultLensManager.AnyLensesExist();

    public Lens RequestVaultFreeze() => _freezeVaultLensManager.CreateLens();

    /// <summary>Can be watched before the first deposit of that kind.</summary>
    public IDiscernibleValue<decimal> GetObservableCount(T type) => GetOrCreateObservableCount(type);

    public void Deposit(T type, decimal points)
    {
        if (IsFrozen) return;
        allDeposits.Add(new(points, type));
        Change(GetOrCreateObservableCount(type), points);
        Change(_discernibleTotal, points);
    }

    /// <summary>Takes up to so many points of any kind and returns how many there were.</summary>
    public decimal TryWithdraw(decimal points) => AttemptWithdraw(points, null);

    /// <summary>Takes up to so many points of one kind and returns how many there were.</summary>
    public decimal TryWithdraw(decimal points, T type) => AttemptWithdraw(points, type);

    /// <summary>Empties the vault, even a frozen one.</summary>
    public void ClearVault()
    {
        allDeposits.Clear();
        foreach (var count in observablesByType.Values.ToArray()) count.UpdateValue(0);
        _discernibleTotal.UpdateValue(0);
    }

    /// <summary>Takes everything of the given kinds, or of all when none is given, and returns a sum for each kind.</summary>
    public List<PointVaultDatum> WithdrawAll(params IEnumerable<T> damageTypes)
    {
        if (IsFrozen) return [];
        var wanted = damageTypes.ToHashSet();
        var sums = new OrderedDictionary<T, decimal>();
        for (int i = allDeposits.Count - 1; i >= 0; i--)
        {
            var (amount, type) = allDeposits[i];
            if (wanted.Count > 0 && !wanted.Contains(type)) continue;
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
            if (type is { } wanted && !EqualityComparer<T>.Default.Equals(deposit.DamageType, wanted)) continue;

            decimal taken = Math.Min(deposit.Amount, points - withdrawn);
            if (taken < deposit.Amount) allDeposits[i] = deposit with { Amount = deposit.Amount - taken };
            else allDeposits.RemoveAt(i);
            takenByType[deposit.DamageType] = takenByType.GetValueOrDefault(deposit.DamageType) + taken;
            withdrawn += taken;
        }

        Change(_discernibleTotal, -withdrawn);
        foreach (var (kind, taken) in takenByType) Change(GetOrCreateObservableCount(kind), -taken);
        return withdrawn;
    }

    DiscernibleStruct<decimal> GetOrCreateObservableCount(T type)
    {
        if (observablesByType.TryGetValue(type, out var count)) return count;
        count = new();
        observablesByType.Add(type, count);
        return count;
    }

    static void Change(DiscernibleStruct<decimal> count, decimal by) => count.UpdateValue(count.Current + by);
}
