namespace Vell.Game.Model;

/// <summary>The settings of the scenes that the game switches between.</summary>
public sealed class SceneDatabase(World world)
{
    const string Folder = "ScriptableObjects/Scenes";

    public IReadOnlyList<SceneSetting> AllSettings { get; } = world.Resources.LoadAll<SceneSetting>(Folder);
    public SceneSetting? Menu { get; } = world.Resources.TryLoad<SceneSetting>(Folder + "/SceneMenu");
    public SceneSetting? Map { get; } = world.Resources.TryLoad<SceneSetting>(Folder + "/SceneMap");
    public SceneSetting? Battle { get; } = world.Resources.TryLoad<SceneSetting>(Folder + "/SceneBattle");

    /// <summary>Returns the setting of the active scene, or null if it has none.</summary>
    public SceneSetting? Current()
    {
        string? active = world.Scenes.Active?.Name;
        return AllSettings.FirstOrDefault(setting => setting.Scene.RuntimePath == active);
    }
}
