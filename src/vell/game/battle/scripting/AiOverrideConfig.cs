using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Battle;

/// <summary>The computer does nothing.</summary>
public sealed class AiOverrideConfig : LensConfig
{
    [Inject] readonly VellCombatSystem combatSystem = null!;

    protected override Lens Request() => combatSystem.RequestAis();
}
