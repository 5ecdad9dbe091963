/*
 * Tests a vault that counts points by kind and remembers the order of the deposits. Withdrawals go
 * through the deposits from the newest to the oldest, and the observable counts per kind and in
 * total follow. A freeze is a handle that blocks deposits and withdrawals until it is finished.
 * The last test applies arithmetic operations to one count through a behaviour that holds a vault.
 */
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Core;

public class PointVaultTests
{
    enum Kind { A, B }

    sealed class Vault : PointVaultBehaviour<Kind>;

    /// <summary>
    /// Each test, and each row of a theory, gets a new vault, because xUnit creates a new instance
    /// of the class for it.
    /// </summary>
    readonly PointVault<Kind> vault = new();

    decimal Count(Kind kind) => vault.GetObservableCount(kind).Current;

    [Fact]
    public void Withdrawals_take_the_newest_deposits_first_and_report_the_total_before_the_kinds()
    {
        var log = new List<string>();
        vault.Deposit(Kind.A, 3);
        vault.Deposit(Kind.B, 4);
        vault.TotalCount.OnValueChanged += () => log.Add($"total {vault.TotalCount.Current}");
        vault.GetObservableCount(Kind.A).OnValueChanged += () => log.Add($"A {Count(Kind.A)}");
        vault.GetObservableCount(Kind.B).OnValueChanged += () => log.Add($"B {Count(Kind.B)}");

        // Returns how much was withdrawn.
        Assert.Equal(0, vault.TryWithdraw(-3));
        Assert.Equal(5, vault.TryWithdraw(5));
        // The 5 points are the 4 of B, deposited last, and 1 of the 3 of A, which leaves 2 in
        // total. The kinds are reported in the order of withdrawal.
        Assert.Equal(["total 2", "B 0", "A 2"], log);
        // B is empty by now, and the 2 points of A aren't used in its place.
        Assert.Equal(0, vault.TryWithdraw(5, Kind.B));
        // Asking for more than there is takes what is left.
        Assert.Equal(2, vault.TryWithdraw(20));
    }

    [Fact]
    public void WithdrawAll_takes_all_points_of_one_kind_or_of_every_kind()
    {
        vault.Deposit(Kind.A, 3);
        vault.Deposit(Kind.B, 4);
        vault.Deposit(Kind.A, 2);

        Assert.Equal([new(4, Kind.B)], vault.WithdrawAll(Kind.B));
        Assert.Equal((5, 0), (Count(Kind.A), Count(Kind.B)));
        Assert.Equal(5, vault.TotalCount.Current);
        vault.Deposit(Kind.B, 1);
        // The newest kind comes first, and the two deposits of A, 3 and 2, are returned as one
        // entry.
        Assert.Equal([new(1, Kind.B), new(5, Kind.A)], vault.WithdrawAll());
        Assert.Equal(0, vault.TotalCount.Current);
    }

    [Fact]
    public void A_frozen_vault_can_only_be_cleared()
    {
        vault.Deposit(Kind.A, 3);
        var freeze = vault.RequestVaultFreeze();

        vault.Deposit(Kind.A, 1);
        // Operations on a frozen vault don't throw. They report that nothing was withdrawn.
        Assert.Equal(0, vault.TryWithdraw(1));
        Assert.Empty(vault.WithdrawAll());
        Assert.Equal(3, Count(Kind.A));
        vault.ClearVault();
        Assert.Equal(0, Count(Kind.A));
        freeze.Finish();
        vault.Deposit(Kind.A, 1);
        Assert.Equal(1, Count(Kind.A));
    }

    // The count is 10 before each operation.
    [Theory]
    [InlineData(PointVaultOperationType.Addition, 2, 12)]
    [InlineData(PointVaultOperationType.Subtraction, 2, 8)]
    [InlineData(PointVaultOperationType.Subtraction, 20, 0)]
    [InlineData(PointVaultOperationType.Multiplication, 1.5, 15)]
    [InlineData(PointVaultOperationType.Multiplication, 0.5, 5)]
    [InlineData(PointVaultOperationType.Division, 2, 5)]
    [InlineData(PointVaultOperationType.Division, 0.5, 10)] // a division never adds points
    [InlineData(PointVaultOperationType.Set, 4, 4)]
    [InlineData((PointVaultOperationType)7, 4, 10)]         // an unknown operation does nothing
    public void A_vault_operation_adds_subtracts_multiplies_divides_or_sets_a_count(PointVaultOperationType operation, double amount, double expected)
    {
        using var test = new TestWorld();
        var behaviour = test.Add<Vault>();
        behaviour.PointVault.Deposit(Kind.A, 10);

        // The amounts arrive as double because attributes can't hold decimal values.
        PointVaultOperation.PerformOperation(behaviour, operation, Kind.A, (decimal)amount);

        Assert.Equal((decimal)expected, behaviour.PointVault.GetObservableCount(Kind.A).Current);
    }
}
