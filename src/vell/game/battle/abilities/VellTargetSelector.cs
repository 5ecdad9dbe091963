namespace Vell.Game.Battle;

/// <summary>Selects one of the two fighters that are active at that moment, relative to the side that uses the ability.</summary>
[ShortForm("target")]
public sealed class VellTargetSelector : VantrelInitializableBehaviour
{
    public enum Target
    {
        Self = 0,
        Opponent = 1,
    }

    [Inject] readonly VellCombatSystem combatSystem = null!;

    [Authored] internal Target target;

    public VellCharacterBattleController GetTarget()
    {
        bool isLeft = GetInParents<VellAbility>()!.Side == Side.Left;
        return isLeft == (target == Target.Self) ? combatSystem.PlayerCharacterBattleController : combatSystem.EnemyCharacterBattleController;
    }
}
