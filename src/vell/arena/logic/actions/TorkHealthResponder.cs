using Vell.Game.Battle;

namespace Vell.Arena;

/// <summary>Changes the burst, that is, the health, of the aliens that fight for a type of team, by a fraction of its full value.</summary>
public abstract class TorkHealthResponder : Component, IActionResponder
{
    [Inject] readonly CombatSystem combatSystem = null!;

    [Authored] public TeamType teamType;
    [Authored] public float percentAmount = 1;

    public void DispatchEvent(IVantrelWrapper? extras)
    {
        foreach (var team in combatSystem.TeamsOf(teamType))
        {
            var tork = team.CurrentCombatTorkInstance.Current!;
            var burst = tork.GetMeter(CombatTorkMeterType.Burst);
            int previousValue = burst.CurrentValue.Current;
            Change(burst, (int)MathF.Round(percentAmount * burst.WholeValue));
            int change = burst.CurrentValue.Current - previousValue;
            if (change == 0) continue;
            tork.LiveInstance.Current?.TorkNumberDisplay.CreateDamageNumber(
                change, modifier: 1, CombatTorkMeterType.Burst, change > 0 ? TorkNumberDisplayType.HealSelf : TorkNumberDisplayType.DamageSelf);
        }
    }

    protected abstract void Change(Meter burst, int amount);
}
