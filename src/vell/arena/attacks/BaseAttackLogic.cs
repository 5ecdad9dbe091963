using Vell.Framework.Localization;

namespace Vell.Arena;

/// <summary>Applies the basic effects of attacks to a team. Every team is created with it.</summary>
public sealed class BaseAttackLogic : Component
{
    /// <summary>Tiles needed to remove a charge of stamina, and to push an alien one step outwards.</summary>
    const float TilesPerStaminaCharge = 5, TilesPerStep = 3;

    /// <summary>The part of an alien's strength that each tile deals as damage.</summary>
    const float StrengthPerTile = .25f;

    [Inject] readonly AttackSequenceProcessor attackSequenceProcessor = null!;
    [Inject] readonly ICombatTeam combatTeam = null!;
    [Inject] readonly LocalizationHelper locHelper = null!;
    [Inject] readonly DefenceSystem defence = null!;
    [Inject] readonly CombatSystem combatSystem = null!;

    protected override void Activated()
    {
        attackSequenceProcessor.OnHit += ApplyHit;
        combatSystem.CombatTurnManager.OnResolvingStaminaForTeam += EndBoutWhenExhausted;
    }

    protected override void Deactivated()
    {
        attackSequenceProcessor.OnHit -= ApplyHit;
        combatSystem.CombatTurnManager.OnResolvingStaminaForTeam -= EndBoutWhenExhausted;
    }

    void ApplyHit(MutableAttackSelector attack, float power)
    {
        var (type, target, attacker) = attack;
        if (!combatTeam.TorkInstances.Contains(target)) return;
        power = defence.Absorb(type, power);
        switch (type)
        {
            case TorkSequenceType.BaseBurst:
                float damage = power * StrengthPerTile * attacker.Stats.GetStat(AlienStatType.Strength).TotalStatValue;
                attacker.ModifyMeterWithDistortion(target, CombatTorkMeterType.Burst, damage, HealthEffectType.Damage, showNumbers: true);
                break;
            case TorkSequenceType.BaseStamina:
                int lostCharges = (int)(power / TilesPerStaminaCharge);
                if (lostCharges > 0) lostCharges += target.StatBag.ExtraStaminaDrain.Current;
                for (; lostCharges > 0 && !target.CheckTorkOutOfStamina; lostCharges--) target.DecreaseTurnCounter();
                break;
            case TorkSequenceType.TorkBalanced:
                int steps = (int)(power / TilesPerStep * Math.Clamp(1 - target.StatBag.KnockbackResistance.Current, 0, 1));
                if (steps < 1) break;
                target.ShiftTork(steps);
                target.LiveInstance.Current?.TorkNumberDisplay.CreateText(
                    locHelper.GetLocalizedString("health_number_message_knockback", "combat"), normalizedSize: .3f, TorkNumberDisplayType.DamageOther,
                    CombatTorkMeterType.Stability);
                break;
        }
    }

    /// <summary>Runs only after both sides have attacked, so that both aliens can be exhausted at once.</summary>
    void EndBoutWhenExhausted(ICombatTeam team)
    {
        if (team == combatTeam && team.CurrentCombatTorkInstance.Current!.CheckTorkOutOfStamina)
            combatSystem.CombatTurnManager.BoutControlService.TryEndBout(checkForStamina: true);
    }
}
