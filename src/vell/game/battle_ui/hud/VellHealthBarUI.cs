using Vell.Game.Battle;

namespace Vell.Game.BattleUi;

/// <summary>
/// Shows the team's remaining share of health, without the number and the effects of a <see cref="HealthBar"/>. It is set at the first change, not
/// before.
/// </summary>
public sealed class VellHealthBarUI : Component
{
    [Inject] readonly VellCombatSystem combatSystem = null!;

    [Authored] public Image healthBar = null!;
    [Authored] public Side side;

    Meter? meter;

    protected override void Start()
    {
        meter = combatSystem.GetTeamFacadeForSide(side).CombatTeam.TeamHealth;
        meter.CurrentValue.OnValueChanged += ShowHealth;
    }

    protected override void Destroyed()
    {
        if (meter != null) meter.CurrentValue.OnValueChanged -= ShowHealth;
    }

    void ShowHealth() => healthBar.FillAmount = meter!.PercentageValue.Current;
}
