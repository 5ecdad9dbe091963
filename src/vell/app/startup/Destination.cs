namespace Vell.App;

/// <summary>Where the start leads.</summary>
public sealed class Destination(World world)
{
    /// <summary>Null: to where the player begins.</summary>
    public string? SceneName { get; private set; }

    /// <summary>Tells the game's services what the player is to find there.</summary>
    public Action<Container>? Prepare { get; private set; }

    /// <summary>
    /// Loads a scene that stands alone at once, and for any other the start, which brings what it needs and then leads there. Null: where
    /// the player begins.
    /// </summary>
    /// <param name="prepare"><inheritdoc cref="Prepare"/></param>
    public Scene Open(string? scene = null, Action<Container>? prepare = null, DebugLaunchConfig? launchConfig = null)
    {
        bool needsStart = Array.Exists(VellGame.Scenes, definition => definition.Name == scene && definition.Parent == BootstrapScene.Name);
        (SceneName, Prepare) = (needsStart ? scene : null, prepare);
        return world.Scenes.Load(needsStart ? StartScene.Name : scene ?? StartScene.Name, container =>
        {
            if (launchConfig != null) container.Bind<DebugLaunchConfig>().AndInterfaces().ToInstance(launchConfig);
        });
    }
}
