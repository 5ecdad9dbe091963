namespace Vell.Arena;

public interface IDefenceSystemInfo
{
    int DefenceForDamageType(TorkSequenceType damageType);
}

/// <summary>What a team has put by against each type of attack.</summary>
public sealed class DefenceSystem : VantrelInitializableBehaviour, IDefenceSystemInfo
{
    readonly Dictionary<TorkSequenceType, int> defenceBank = [];

    public int DefenceForDamageType(TorkSequenceType damageType) => defenceBank.GetValueOrDefault(damageType);

    /// <summary>Half of it counts, rounded up.</summary>
    public void AddToBank(TorkSequenceType damageType, int damage) =>
        defenceBank[damageType] = DefenceForDamageType(damageType) + (int)MathF.Ceiling(damage * .5f);

    public void RemoveFromBank(TorkSequenceType damageType, int damage) =>
        defenceBank[damageType] = Math.Max(0, DefenceForDamageType(damageType) - damage);

    /// <summary>Answers what gets through. What was put by is used up by what it takes away.</summary>
    public float Absorb(TorkSequenceType damageType, float power)
    {
        int bank = DefenceForDamageType(damageType);
        RemoveFromBank(damageType, (int)MathF.Ceiling(power));
        return Math.Max(0, power - bank);
    }

    public void ClearBank() => defenceBank.Clear();
}
