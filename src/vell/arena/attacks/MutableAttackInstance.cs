namespace Vell.Arena;

/// <summary>The type, target and attacker of one part of an attack.</summary>
public readonly record struct MutableAttackSelector(TorkSequenceType SequenceType, CombatTorkInstance Target, CombatTorkInstance Attacker);

/// <summary>An attack on its way. Listeners may still change its power.</summary>
public sealed class MutableAttackInstance
{
    readonly OrderedDictionary<MutableAttackSelector, int> attacks = [];

    public IReadOnlyDictionary<MutableAttackSelector, int> Attacks => attacks;

    public void AddPower(TorkSequenceType type, CombatTorkInstance target, CombatTorkInstance attacker, int power)
    {
        var selector = new MutableAttackSelector(type, target, attacker);
        attacks[selector] = attacks.GetValueOrDefault(selector) + power;
    }

    /// <summary>Removes the entry if no power is left.</summary>
    public void RemovePower(TorkSequenceType type, CombatTorkInstance target, CombatTorkInstance attacker, int power)
    {
        var selector = new MutableAttackSelector(type, target, attacker);
        if (!attacks.TryGetValue(selector, out int currentPower)) return;
        if (currentPower - power < 1) attacks.Remove(selector);
        else attacks[selector] = currentPower - power;
    }
}
