namespace Vell.Arena;

public enum AttackSequenceState
{
    PreAttack,
    PostAttack,
}

/// <summary>Describes an attack for techniques that may respond to it.</summary>
public readonly record struct AttackSequenceInfo(
    AttackSequenceState attackSequenceState, CombatTorkInstance InitiatingTork, CombatTorkInstance OpposingTork,
    IReadOnlyList<TorkSequence> torkSequences);

/// <summary>The techniques of an alien, which some names here call abilities or equipment. Decides which of them can be used at the moment.</summary>
public sealed class CombatAbilityGroup(CombatTechnique.Factory combatAbilityFactory, CombatTorkInstance combatTorkInstance)
{
    readonly List<CombatTechnique> combatAbilities = [];

    public IReadOnlyList<CombatTechnique> CombatAbilities => combatAbilities;

    public void AddEquipment(VellAbilityScriptable technique) => combatAbilities.Add(combatAbilityFactory.Create(technique, combatTorkInstance));
    public void Clear() => combatAbilities.Clear();

    public void Charge(TileColor chargeColor, int amount)
    {
        foreach (var technique in combatAbilities)
            if (technique.ChargeColor == chargeColor) technique.Meter.AddValue(amount);
    }

    /// <summary>Enables the techniques that can be used instead of the board, before it opens. Returns whether there are any.</summary>
    public bool ConfigurePreMatchPhase() => Configure(static technique => technique.EquipmentUsage.ReplacesMatchPhase);

    /// <summary>Disables all techniques while the board is open.</summary>
    public bool ConfigureMatchPhase() => Configure(static _ => false);

    /// <summary>Enables the techniques that can respond to an attack or go with it. Returns whether there are any.</summary>
    public bool Configure(AttackSequenceInfo info) => Configure(technique => CanRespondTo(technique.EquipmentUsage, info));

    bool CanRespondTo(EquipmentUsage usage, in AttackSequenceInfo info)
    {
        if (usage.ReplacesMatchPhase || info.attackSequenceState == AttackSequenceState.PostAttack) return false;
        if (usage.usageTurn == UsageTurn.Self && info.InitiatingTork != combatTorkInstance) return false;
        if (usage.usageTurn == UsageTurn.Opponent && info.OpposingTork != combatTorkInstance) return false;
        return info.torkSequences.Any(sequence => sequence.torkSequenceType == usage.torkSequenceType);
    }

    bool Configure(Func<CombatTechnique, bool> mayBeUsed)
    {
        bool isAnyUsable = false;
        foreach (var technique in combatAbilities)
        {
            if (technique.IsCharged && mayBeUsed(technique))
            {
                technique.EnableAbilityUsage();
                isAnyUsable = true;
            }
            else technique.DisableAbilityUsage();
        }
        return isAnyUsable;
    }
}
