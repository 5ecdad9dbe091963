/*
 * Keeps a distance cap on the current alien of each matching team, and follows the teams' changes
 * of alien while enabled. Deactivation unsubscribes before it releases the caps, so that no later
 * change adds one.
 */
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Battle;

namespace Vell.Arena;

/// <summary>Limits how far the alien that fights for the team can be pushed outwards.</summary>
public sealed class MaximumStabilityDistanceConfig : VantrelInitializableBehaviour
{
    [Inject] readonly CombatSystem combatSystem = null!;

    [Authored] public TeamType teamType;
    [Authored] public int distanceFromCentre = 1;

    readonly List<Lens> caps = [];

    protected override void InitializedThenEnabled()
    {
        foreach (var team in combatSystem.TeamsOf(teamType)) team.CurrentCombatTorkInstance.OnValueChanged += Refresh;
        Refresh();
    }

    protected override void Deactivated()
    {
        foreach (var team in combatSystem.TeamsOf(teamType)) team.CurrentCombatTorkInstance.OnValueChanged -= Refresh;
        caps.FlushLenses();
    }

    /// <summary>
    /// Releases all caps and requests them again when any team changes its alien, so a replaced
    /// alien keeps none. A team without a current alien is skipped.
    /// </summary>
    void Refresh()
    {
        caps.FlushLenses();
        foreach (var team in combatSystem.TeamsOf(teamType))
            if (team.CurrentCombatTorkInstance.Current is { } tork) caps.Add(tork.RequestMaximumDistanceFromCentre(distanceFromCentre));
    }
}
