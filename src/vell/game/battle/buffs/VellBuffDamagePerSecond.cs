namespace Vell.Game.Battle;

public sealed class VellBuffDamagePerSecond : VellBuffTick
{
    [Inject] readonly VellCombatSystem combatSystem = null!;

    protected override void Tick(int amount) => combatSystem.TakeDamage(Fighter.Side, amount, animate: false);
}
