namespace Vell.Game.Battle;

/// <summary>The debug panel of the battle. Release builds don't have it.</summary>
public sealed class VellCombatDebug : VantrelInitializableBehaviour
{
    internal const string Template = "Prefabs/UI/DebugPanel";

    public void EnableCombatDebug() => Object.SetActive(true);
    public void DisableCombatDebug() => Object.SetActive(false);
    public void ToggleCombatDebug() => Object.SetActive(!Object.IsActive);

    protected override void Initialized() => DisableCombatDebug();
}
