namespace Vell.Arena;

public enum AttackSequenceState
{
    PreAttack,
    PostAttack,
}

/// <summary>An attack for those who may answer it.</summary>
public readonly record struct AttackSequenceInfo(
    AttackSequenceState attackSequenceState, CombatTorkInstance InitiatingTork, CombatTorkInstance OpposingTork,
    IReadOnlyList<TorkSequence> torkSequences);

/// <summary>The techniques of an alien, and which of them may be used when.</summary>
public sealed class CombatAbilityGroup(CombatTechnique.Factory combatAbilityFactory, CombatTorkInstance combatTorkInstance)
{
    readonly List<CombatTechnique> combatAbilities = [];

    public IReadOnlyList<CombatTechnique> CombatAbilities => combatAbilities;

    public void AddEquipment(VellAbilityScriptable equipment) => combatAbilities.Add(combatAbilityFactory.Create(equipment, combatTorkInstance));
    public void Clear() => combatAbilities.Clear();

    public void Charge(TileColor chargeColor, int amount)
    {
        foreach (var technique in combatAbilities)
            if (technique.ChargeColor == chargeColor) technique.Meter.AddValue(amount);
    }

    /// <summary>Before the board opens: what is used instead of it. True: there is something.</summary>
    public bool ConfigurePreMatchPhase() => Configure(static technique => technique.EquipmentUsage.ReplacesMatchPhase);

    /// <summary>While the board is open nothing may be used.</summary>
    public bool ConfigureMatchPhase() => Configure(static _ => false);

    /// <summary>What may answer an attack, or go with it. True: there is something.</summary>
    public bool Configure(AttackSequenceInfo info) => Configure(technique => Answers(technique.EquipmentUsage, info));

    bool Answers(EquipmentUsage usage, in AttackSequenceInfo info)
    {
        if (usage.ReplacesMatchPhase || info.attackSequenceState == AttackSequenceState.PostAttack) return false;
        if (usage.usageTurn == UsageTurn.Self && info.InitiatingTork != combatTorkInstance) return false;
        if (usage.usageTurn == UsageTurn.Opponent && info.OpposingTork != combatTorkInstance) return false;
        return info.torkSequences.Any(sequence => sequence.torkSequenceType == usage.torkSequenceType);
    }

    bool Configure(Func<CombatTechnique, bool> mayBeUsed)
    {
        bool any = false;
        foreach (var technique in combatAbilities)
        {
            if (technique.IsCharged && mayBeUsed(technique))
            {
                technique.EnableAbilityUsage();
                any = true;
            }
            else technique.DisableAbilityUsage();
        }
        return any;
    }
}
