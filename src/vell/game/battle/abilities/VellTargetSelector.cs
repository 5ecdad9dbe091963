namespace Vell.Game.Battle;

/// <summary>Chooses one of the two active fighters, as the ability's owner sees them at that moment.</summary>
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
