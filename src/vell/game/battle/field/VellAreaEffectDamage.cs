namespace Vell.Game.Battle;

/// <summary>Hurts whoever stands in the zone, its maker too.</summary>
public sealed class VellAreaEffectDamage : VantrelInitializableBehaviour, IBaseEffect
{
    [Inject] readonly VellCombatSystem _combatSystem = null!;

    [Authored] internal VellStatFormula _damageAmount = new();

    public void DoAction(VellCharacterBattleController target)
    {
        if (_combatSystem.IsDecided) return;
        _combatSystem.TakeDamage(target.Side, _damageAmount.GetInt(Get<VellAreaEffect>()!.Stats), animate: false, isBlow: false);
    }
}
