/*
 * Toggles the injected debug panel when the button is pressed, and hides the button at
 * initialization if there is no living panel.
 */
namespace Vell.Game.Battle;

/// <summary>The button that shows and hides the debug panel.</summary>
public sealed class CombatDebugUI : VantrelInitializableBehaviour
{
    [InjectOptional] readonly VellCombatDebug? combatDebug;

    [Authored] internal SceneObject debugButton = null!;

    public void DebugButtonPressed()
    {
        // Checked again, because the panel can be destroyed after initialization.
        if (combatDebug.IsAlive()) combatDebug.ToggleCombatDebug();
    }

    protected override void Initialized()
    {
        if (!combatDebug.IsAlive()) debugButton.SetActive(false);
    }
}
