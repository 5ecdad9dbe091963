using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Battle;

/// <summary>While this is enabled, the AI does nothing.</summary>
public sealed class AiOverrideConfig : LensConfig
{
    [Inject] readonly VellCombatSystem combatSystem = null!;

    protected override Lens Request() => combatSystem.RequestAis();
}
