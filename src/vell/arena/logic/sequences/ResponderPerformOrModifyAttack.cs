/*
 * Fills whichever attack AttackResponder passes in, found or new, with the authored parts.
 */
namespace Vell.Arena;

/// <summary>An attack, or an addition to one, with fixed powers.</summary>
public sealed class ResponderPerformOrModifyAttack : AttackResponder
{
    public struct Attack
    {
        public TorkSequenceType SequenceType;
        public int Power;
    }

    [Authored] public List<Attack> attacks = [];
    [Authored] public TargetSelector targetSelector = null!;

    protected override void AddPower(MutableAttackInstance attack)
    {
        // Each target gets the full power of each part, not a share of it: two parts and three
        // targets make six additions.
        foreach (var target in targetSelector.CurrentValidTorkTargets.Current)
            foreach (var part in attacks) attack.AddPower(part.SequenceType, target, tork, part.Power);
    }
}
