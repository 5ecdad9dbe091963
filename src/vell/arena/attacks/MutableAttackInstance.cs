namespace Vell.Arena;

/// <summary>Who attacks whom with what.</summary>
public readonly record struct MutableAttackSelector(TorkSequenceType SequenceType, CombatTorkInstance Target, CombatTorkInstance Attacker);

/// <summary>An attack on its way: those who hear of it may still change its power.</summary>
public sealed class MutableAttackInstance
{
    readonly OrderedDictionary<MutableAttackSelector, int> attacks = [];

    public IReadOnlyDictionary<MutableAttackSelector, int> Attacks => attacks;

    public void AddPower(TorkSequenceType type, CombatTorkInstance target, CombatTorkInstance attacker, int power)
    {
        var selector = new MutableAttackSelector(type, target, attacker);
        attacks[selector] = attacks.GetValueOrDefault(selector) + power;
    }

    /// <summary>An entry without power left is gone.</summary>
    public void RemovePower(TorkSequenceType type, CombatTorkInstance target, CombatTorkInstance attacker, int power)
    {
        var selector = new MutableAttackSelector(type, target, attacker);
        if (!attacks.TryGetValue(selector, out int present)) return;
        if (present - power < 1) attacks.Remove(selector);
        else attacks[selector] = present - power;
    }
}
