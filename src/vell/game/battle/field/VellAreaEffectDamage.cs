namespace Vell.Game.Battle;

/// <summary>Damages all fighters that stand in the zone, even the one that created it.</summary>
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
