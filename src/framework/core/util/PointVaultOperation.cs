/*
 * PerformOperation picks a method by operation type and runs it on the component's vault.
 * Multiplication and division read the current count and turn the result into a deposit or
 * withdrawal of the difference, so the vault's deposits and observable counts stay in step.
 */
namespace Vell.Framework.Core;

public enum PointVaultOperationType
{
    Addition = 0,
    Subtraction = 1,
    Multiplication = 2,
    Division = 3,
    Set = 4,
}

/// <summary>Arithmetic on the points of one type in a vault. Setting them also removes the points of all other types.</summary>
public static class PointVaultOperation
{
    /// <summary>An unknown operation does nothing.</summary>
    public static void PerformOperation<T>(
        PointVaultBehaviour<T> pointVaultBehaviour, PointVaultOperationType operationType, T damageType, decimal amount) where T : struct
    {
        Action<PointVault<T>, T, decimal>? operation = operationType switch
        {
            PointVaultOperationType.Addition => AdditionOperation,
            PointVaultOperationType.Subtraction => SubtractOperation,
            PointVaultOperationType.Multiplication => MultiplyOperation,
            PointVaultOperationType.Division => DivisionOperation,
            PointVaultOperationType.Set => SetOperation,
            _ => null,
        };
        // For an unknown operation the arguments aren't evaluated either, so PointVault isn't read
        // and doesn't initialise the component.
        operation?.Invoke(pointVaultBehaviour.PointVault, damageType, amount);
    }

    /// <summary>
    /// Withdraws no more than the vault holds of this type: subtracting 8 from 5 points leaves 0.
    /// </summary>
    public static void SubtractOperation<T>(PointVault<T> pointVault, T damageType, decimal amount) where T : struct =>
        pointVault.TryWithdraw(amount, damageType);

    /// <summary>Deposits the difference, which is negative for an amount below 1.</summary>
    public static void MultiplyOperation<T>(PointVault<T> pointVault, T damageType, decimal amount) where T : struct
    {
        decimal count = pointVault.GetObservableCount(damageType).Current;
        // With 10 points and an amount of 0.5, this deposits 5 - 10 = -5, which leaves 5.
        pointVault.Deposit(damageType, count * amount - count);
    }

    /// <summary>Withdraws the difference; an amount below 1 changes nothing.</summary>
    public static void DivisionOperation<T>(PointVault<T> pointVault, T damageType, decimal amount) where T : struct
    {
        // Decimal division by zero throws, so this case is logged and the points stay unchanged.
        if (amount == 0)
        {
            Snitch.LogError("The points of a vault can't be divided by 0");
            return;
        }
        decimal count = pointVault.GetObservableCount(damageType).Current;
        // With 10 points and an amount of 4, this withdraws 10 - 2.5 = 7.5. With 0.5 the
        // difference is -10, so the withdrawal loop doesn't start.
        pointVault.TryWithdraw(count - count / amount, damageType);
    }

    static void AdditionOperation<T>(PointVault<T> pointVault, T damageType, decimal amount) where T : struct =>
        pointVault.Deposit(damageType, amount);

    static void SetOperation<T>(PointVault<T> pointVault, T damageType, decimal amount) where T : struct
    {
        pointVault.ClearVault();
        AdditionOperation(pointVault, damageType, amount);
    }
}
