namespace Vell.Arena;

/// <summary>Shows something while the team's alien has charges of stamina enough.</summary>
public sealed class OnActionSetActiveBasedOnStaminaCount : Component, IActionResponder
{
    [Inject] readonly ICombatTeam combatTeam = null!;

    [Authored] public SceneObject toToggleActivation = null!;
    [Authored] public int activateIfEqualToOrAbove = 1;

    /// <summary>Shows it for so many charges and fewer instead.</summary>
    [Authored] public bool invert;

    public void DispatchEvent(IVantrelWrapper? provider)
    {
        int count = combatTeam.CurrentCombatTorkInstance.Current!.StaminaCount;
        toToggleActivation.SetActive(invert ? count <= activateIfEqualToOrAbove : count >= activateIfEqualToOrAbove);
    }
}
