using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Battle;

/// <summary>The debug commands for one team.</summary>
public sealed class VellCombatDebugUI : Component
{
    [Inject] readonly VellCombatSystem combatSystem = null!;
    [Inject] readonly VellAbilityManager vellAbilityManager = null!;

    [Authored] internal Side team;
    Lens? godModeLens;

    VellTeamFacade teamFacade => combatSystem.GetTeamFacadeForSide(team);
    Meter Health => teamFacade.CombatTeam.TeamHealth;

    /// <summary>Whether abilities may be used. An ability that is used before the fight would keep it from ever beginning.</summary>
    bool IsFighting => combatSystem.CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat;
    Side Side => teamFacade.CombatTeam.TeamType == TeamType.Player ? Side.Left : Side.Right;

    public void Damage() => Health.RemoveValue((int)MathF.Floor(.25f * Health.WholeValue));
    public void Kill() => Health.RemoveValue(Health.WholeValue);

    /// <summary>Charges the player's abilities, whichever team the panel is for: the enemy has no meters.</summary>
    public void Charge()
    {
        foreach (var meter in vellAbilityManager.AbilityMeters) meter.AddValue(meter.WholeValue);
    }

    public void UseTransformAbility()
    {
        if (IsFighting) vellAbilityManager.ActivateOnTransformAbility(Side);
    }

    public void UseAbility1() => Use(0);
    public void UseAbility2() => Use(1);
    public void UseAbility3() => Use(2);

    /// <summary>Freezes the team's health until the next call.</summary>
    public void GodMode()
    {
        if (godModeLens.IsNullOrFinished()) godModeLens = Health.RequestFreezeValue();
        else LensUtilities.FlushLens(ref godModeLens);
    }

    void Use(int ability)
    {
        if (IsFighting) vellAbilityManager.ActivateAbility(Side, ability);
    }
}
