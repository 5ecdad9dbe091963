using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Battle;

/// <summary>Keeps the battle from going on to its next phase while it is enabled.</summary>
public sealed class BattlePhaseConfig : LensConfig
{
    [Inject] readonly VellCombatSystem combatSystem = null!;

    protected override Lens Request() => combatSystem.CombatPhaseManager.RequestHoldPhaseLens();
}
