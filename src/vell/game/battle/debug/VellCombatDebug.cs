namespace Vell.Game.Battle;

/// <summary>The developers' panel of the battle; builds for players have none.</summary>
public sealed class VellCombatDebug : VantrelInitializableBehaviour
{
    internal const string Template = "Prefabs/UI/DebugPanel";

    public void EnableCombatDebug() => Object.SetActive(true);
    public void DisableCombatDebug() => Object.SetActive(false);
    public void ToggleCombatDebug() => Object.SetActive(!Object.IsActive);

    protected override void Initialized() => DisableCombatDebug();
}
