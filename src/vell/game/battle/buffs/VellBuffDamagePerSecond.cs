namespace Vell.Game.Battle;

public sealed class VellBuffDamagePerSecond : VellBuffTick
{
    [Inject] readonly VellCombatSystem combatSystem = null!;

    /// <summary>A last shot may still land after the end; lasting harm is over.</summary>
    protected override void Tick(int amount)
    {
        if (!combatSystem.IsDecided) combatSystem.TakeDamage(Fighter.Side, amount, animate: false, isBlow: false);
    }
}
