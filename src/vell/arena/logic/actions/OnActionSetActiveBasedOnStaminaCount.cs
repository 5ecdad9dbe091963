namespace Vell.Arena;

/// <summary>Shows an object if the team's alien has enough charges of stamina, and hides it otherwise.</summary>
public sealed class OnActionSetActiveBasedOnStaminaCount : Component, IActionResponder
{
    [Inject] readonly ICombatTeam combatTeam = null!;

    [Authored] public SceneObject toToggleActivation = null!;
    [Authored] public int activateIfEqualToOrAbove = 1;

    /// <summary>Whether to show the object for this many charges and fewer instead.</summary>
    [Authored] public bool invert;

    public void DispatchEvent(IVantrelWrapper? extras)
    {
        int count = combatTeam.CurrentCombatTorkInstance.Current!.StaminaCount;
        toToggleActivation.SetActive(invert ? count <= activateIfEqualToOrAbove : count >= activateIfEqualToOrAbove);
    }
}
