namespace Vell.Arena;

/// <summary>Selects the parts of an attack that concern its alien. By default, those in which another alien attacks it.</summary>
public sealed class AttackFilter : Component
{
    public enum TorkFilter
    {
        ThisTork,
        OtherTork,
        Either,
    }

    [Inject] readonly CombatTorkInstance torkOwner = null!;

    [Authored] public TorkFilter Attacker = TorkFilter.OtherTork;
    [Authored] public TorkFilter Target = TorkFilter.ThisTork;

    /// <summary>Empty for all types.</summary>
    [Authored] public List<TorkSequenceType> Whitelist = [];

    /// <summary>Returns the parts that pass, with the power of each.</summary>
    public IEnumerable<KeyValuePair<MutableAttackSelector, int>> Filter(MutableAttackInstance attack) => attack.Attacks.Where(entry =>
        Passes(Attacker, entry.Key.Attacker) && Passes(Target, entry.Key.Target)
        && (Whitelist.Count == 0 || Whitelist.Contains(entry.Key.SequenceType)));

    bool Passes(TorkFilter filter, CombatTorkInstance tork) =>
        filter == TorkFilter.Either || (filter == TorkFilter.ThisTork) == (tork == torkOwner);
}
