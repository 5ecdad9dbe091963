using Vell.Game.Battle;

namespace Vell.Arena;

/// <summary>Changes the burst of whoever fights for a type of team, by a part of the whole.</summary>
public abstract class TorkHealthResponder : Component, IActionResponder
{
    [Inject] readonly CombatSystem combatSystem = null!;

    [Authored] public TeamType teamType;
    [Authored] public float percentAmount = 1;

    public void DispatchEvent(IVantrelWrapper? provider)
    {
        foreach (var team in combatSystem.TeamsOf(teamType))
        {
            var burst = team.CurrentCombatTorkInstance.Current!.GetMeter(CombatTorkMeterType.Burst);
            Change(burst, (int)MathF.Round(percentAmount * burst.WholeValue));
        }
    }

    protected abstract void Change(Meter burst, int amount);
}
