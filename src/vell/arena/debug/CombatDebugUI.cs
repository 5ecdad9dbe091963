/*
 * Changes the meters, position, abilities and timer of one team, the one whose TeamFacade is
 * injected. The meter commands look up the fighting alien at each call, so they follow a change of
 * alien without further work. Freezes are held as lenses instead: this component keeps them, and
 * releasing them ends the freeze.
 */
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

/// <summary>Commands with which developers change the state of a team in the arena.</summary>
public sealed class CombatDebugUI : Component
{
    [Inject] readonly TeamFacade teamFacade = null!;

    readonly List<Lens> immunityLenses = [];
    Lens? stopTimerLens;

    /// <summary>
    /// Commands that use this need a fighting alien: without one, Current is null and they throw.
    /// </summary>
    CombatTorkInstance Tork => teamFacade.CombatTeam.CurrentCombatTorkInstance.Current!;
    Meter Burst => Tork.GetMeter(CombatTorkMeterType.Burst);
    Meter Stamina => Tork.GetMeter(CombatTorkMeterType.Stamina);
    Meter Stability => Tork.GetMeter(CombatTorkMeterType.Stability);

    /// <summary>
    /// Takes a quarter of the whole meter, not of what is left, and rounds down: with a whole of
    /// 250, each call removes 62.
    /// </summary>
    public void DamageBurst() => Burst.RemoveValue((int)MathF.Floor(Burst.WholeValue * .25f));
    public void DamageStamina() => Tork.DecreaseTurnCounter();
    public void DamageStability() => Stability.RemoveValue(Stability.CurrentValue.Current);

    /// <summary>Pushes the alien one step outwards.</summary>
    public void Knockback() => Tork.ShiftTork(1);

    public void ChargeTorkCombatAbilities()
    {
        foreach (var technique in Tork.CombatAbilityGroup.CombatAbilities) technique.Meter.AddValue(technique.Meter.MissingValue);
    }

    public void ChargeCharacter()
    {
        // Adds just the missing power, so 3 of 5 becomes 5, while an ability that already has more
        // than its cost keeps the surplus.
        foreach (var ability in teamFacade.CombatTeam.CurrentCombatCharacter?.BoardAbilityInstances ?? [])
            if (ability.CurrentPower < ability.Cost) ability.AddPower(ability.Cost - ability.CurrentPower);
    }

    /// <summary>Freezes all meters until the next call, or until another alien fights.</summary>
    public void GodMode()
    {
        // The list doubles as the on/off state, so it has to be empty whenever nothing is frozen.
        if (immunityLenses.Count > 0) immunityLenses.FlushLenses();
        else immunityLenses.AddRange([Burst.RequestFreezeValue(), Stamina.RequestFreezeValue(), Stability.RequestFreezeValue()]);
    }

    public void ToggleFreezeTimer()
    {
        if (stopTimerLens == null) stopTimerLens = teamFacade.MatchTimer.RequestStopTimerLens();
        else LensUtilities.FlushLens(ref stopTimerLens);
    }

    public void ChargeStaminaMeter(float charges) => Stamina.AddValue(GetStaminaAmount(charges));
    public void DepleteStaminaMeter(float charges) => Stamina.RemoveValue(GetStaminaAmount(charges));

    /// <summary>
    /// The lenses belong to the meters of the alien that was fighting. If they stayed in the list
    /// after a change, the next GodMode call would release them instead of freezing the new alien's
    /// meters.
    /// </summary>
    protected override void Created() => teamFacade.CombatTeam.CurrentCombatTorkInstance.OnValueChanged += immunityLenses.FlushLenses;
    protected override void Destroyed() => teamFacade.CombatTeam.CurrentCombatTorkInstance.OnValueChanged -= immunityLenses.FlushLenses;

    /// <summary>
    /// Halves round to the even number: .5 charges of a whole of 5 give 2.5, which becomes 2.
    /// </summary>
    int GetStaminaAmount(float charges) => (int)MathF.Round(Stamina.WholeValue * charges);
}
