namespace Vell.App;

/// <summary>Where the start leads.</summary>
public sealed class Destination(World world)
{
    const string Usual = MapScene.Name;

    public string SceneName { get; private set; } = Usual;

    /// <summary>
    /// Loads a scene that stands alone at once, and for any other the start, which brings what it needs and then leads there. Null: where
    /// the player begins.
    /// </summary>
    public Scene Open(string? scene = null)
    {
        bool needsStart = Array.Exists(VellGame.Scenes, definition => definition.Name == scene && definition.Parent != null);
        SceneName = needsStart ? scene! : Usual;
        return world.Scenes.Load(needsStart ? StartScene.Name : scene ?? StartScene.Name);
    }
}
