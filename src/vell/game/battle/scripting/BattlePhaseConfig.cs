using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Battle;

/// <summary>The battle does not go on to its next phase.</summary>
public sealed class BattlePhaseConfig : LensConfig
{
    [Inject] readonly VellCombatSystem combatSystem = null!;

    protected override Lens Request() => combatSystem.CombatPhaseManager.RequestHoldPhaseLens();
}
