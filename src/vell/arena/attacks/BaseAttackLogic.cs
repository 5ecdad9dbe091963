using Vell.Framework.Localization;

namespace Vell.Arena;

/// <summary>What attacks do to a team by themselves, made with every team.</summary>
public sealed class BaseAttackLogic : Component
{
    /// <summary>So many tiles take a charge of stamina, or push one step outwards.</summary>
    const float TilesForStamina = 5, TilesForStep = 3;

    /// <summary>The part of its strength that an alien hits with for each tile.</summary>
    const float StrengthPerTile = .25f;

    [Inject] readonly AttackSequenceProcessor attackSequenceProcessor = null!;
    [Inject] readonly ICombatTeam combatTeam = null!;
    [Inject] readonly LocalizationHelper locHelper = null!;
    [Inject] readonly DefenceSystem defence = null!;
    [Inject] readonly CombatSystem combatSystem = null!;

    protected override void Activated()
    {
        attackSequenceProcessor.OnHit += Hit;
        combatSystem.CombatTurnManager.OnResolvingStaminaForTeam += EndBoutWhenExhausted;
    }

    protected override void Deactivated()
    {
        attackSequenceProcessor.OnHit -= Hit;
        combatSystem.CombatTurnManager.OnResolvingStaminaForTeam -= EndBoutWhenExhausted;
    }

    void Hit(MutableAttackSelector attack, float power)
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
                int lost = (int)(power / TilesForStamina);
                if (lost > 0) lost += target.StatBag.ExtraStaminaDrain.Current;
                for (; lost > 0 && !target.CheckTorkOutOfStamina; lost--) target.DecreaseTurnCounter();
                break;
            case TorkSequenceType.TorkBalanced:
                int steps = (int)(power / TilesForStep * Math.Clamp(1 - target.StatBag.KnockbackResistance.Current, 0, 1));
                if (steps < 1) break;
                target.ShiftTork(steps);
                target.LiveInstance.Current?.TorkNumberDisplay.CreateText(
                    locHelper.GetLocalizedString("health_number_message_knockback", "combat"), .3f, TorkNumberDisplayType.DamageOther,
                    CombatTorkMeterType.Stability);
                break;
        }
    }

    /// <summary>Only after both sides have attacked, so that both may fall at once.</summary>
    void EndBoutWhenExhausted(ICombatTeam team)
    {
        if (team == combatTeam && team.CurrentCombatTorkInstance.Current!.CheckTorkOutOfStamina)
            combatSystem.CombatTurnManager.BoutControlService.TryEndBout(checkForStamina: true);
    }
}
