/*
 * Turns a StatBagType, which is relative to a team, into the object that owns the stats and icons,
 * as LensVisualStatusEffect does before it checks out an icon.
 */
namespace Vell.Arena;

/// <summary>An alien, a team or the whole fight, each of which has stats and status icons.</summary>
public interface IStatusOwner
{
    StatBag StatBag { get; }
    VisualStatusEffectBag VisualStatusEffectBag { get; }
}

static class StatusOwners
{
    public static IStatusOwner OwnerFor(this StatBagType type, ICombatTeam? team, CombatSystem combatSystem, ICharacterControllerTargeter? targeter)
    {
        // Comes before the null check because logic that belongs to no team can still address the
        // whole fight.
        if (type == StatBagType.EntireEncounter) return combatSystem;
        if (team == null || targeter == null) throw new InvalidOperationException($"Can't find the {type}: the logic belongs to no team");
        var opposingTeam = targeter.TargetTeamFacade.CombatTeam;
        return type switch
        {
            StatBagType.CurrentTork => team.CurrentCombatTorkInstance.Current!,
            StatBagType.CurrentTeam => team,
            StatBagType.OpposingTork => opposingTeam.CurrentCombatTorkInstance.Current!,
            _ => opposingTeam,
        };
    }
}
