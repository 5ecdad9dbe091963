namespace Vell.Game.Battle;

public sealed class VellBuffDamagePerSecond : VellBuffTick
{
    [Inject] readonly VellCombatSystem combatSystem = null!;

    /// <summary>Does nothing once the fight is decided: shots in the air may still land then, but damage over time stops.</summary>
    protected override void Tick(int amount)
    {
        if (!combatSystem.IsDecided) combatSystem.TakeDamage(Fighter.Side, amount, animate: false, isBlow: false);
    }
}
