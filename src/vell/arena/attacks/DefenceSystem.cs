namespace Vell.Arena;

public interface IDefenceSystemInfo
{
    int DefenceForDamageType(TorkSequenceType damageType);
}

/// <summary>Stores how much defence a team has saved up against each type of attack.</summary>
public sealed class DefenceSystem : VantrelInitializableBehaviour, IDefenceSystemInfo
{
    readonly Dictionary<TorkSequenceType, int> defenceBank = [];

    public int DefenceForDamageType(TorkSequenceType damageType) => defenceBank.GetValueOrDefault(damageType);

    /// <summary>Adds half of the damage, rounded up.</summary>
    public void AddToBank(TorkSequenceType damageType, int damage) =>
        defenceBank[damageType] = DefenceForDamageType(damageType) + (int)MathF.Ceiling(damage * .5f);

    public void RemoveFromBank(TorkSequenceType damageType, int damage) =>
        defenceBank[damageType] = Math.Max(0, DefenceForDamageType(damageType) - damage);

    /// <summary>Returns the power that gets through the defence, and uses up the defence that held off the rest.</summary>
    public float Absorb(TorkSequenceType damageType, float power)
    {
        int bank = DefenceForDamageType(damageType);
        RemoveFromBank(damageType, (int)MathF.Ceiling(power));
        return Math.Max(0, power - bank);
    }

    public void ClearBank() => defenceBank.Clear();
}
