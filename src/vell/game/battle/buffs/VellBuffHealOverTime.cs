/*
 * Passes each one-second tick's amount to RecoverHealth for the fighter's side.
 */
namespace Vell.Game.Battle;

public sealed class VellBuffHealOverTime : VellBuffTick
{
    [Inject] readonly VellCombatSystem combatSystem = null!;

    protected override void Tick(int amount) => combatSystem.RecoverHealth(Fighter.Side, amount);
}
