namespace Vell.Arena;

/// <summary>Lets testers switch rules on and off that no fight has by itself.</summary>
public sealed class LogicTrials : Component
{
    internal const string Folder = "Templates/Arena/Trials/";

    [Inject] readonly CombatSystem combatSystem = null!;

    readonly Dictionary<string, SceneObject> running = [];

    /// <summary>Switches a rule on or off. A rule ends with the bout at the latest.</summary>
    public void Toggle(string name)
    {
        if (running.Remove(name, out var logic) && logic.IsAlive()) logic.Destroy();
        else running[name] = combatSystem.LeftTeamFacade.CombatTeam.SpawnCombatLogic(World.Resources.Load<SceneObject>(Folder + name), visuals: null);
    }
}
