namespace Vell.Game.Model;

/// <summary>The scenes that screens change to.</summary>
public sealed class SceneDatabase(Resources resources, SceneManager scenes)
{
    const string Folder = "ScriptableObjects/Scenes";

    public IReadOnlyList<SceneSetting> AllSettings { get; } = resources.LoadAll<SceneSetting>(Folder);
    public SceneSetting? Menu { get; } = resources.TryLoad<SceneSetting>(Folder + "/SceneMenu");
    public SceneSetting? Map { get; } = resources.TryLoad<SceneSetting>(Folder + "/SceneMap");
    public SceneSetting? Battle { get; } = resources.TryLoad<SceneSetting>(Folder + "/SceneBattle");

    /// <summary>The setting of the active scene; null when it has none.</summary>
    public SceneSetting? Current()
    {
        string? active = scenes.Active?.Name;
        return AllSettings.FirstOrDefault(setting => setting.Scene.RuntimePath == active);
    }
}
