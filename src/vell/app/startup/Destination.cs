namespace Vell.App;

/// <summary>The scene that the game's start leads to. Normally the one in which the player begins; developers' tools and options can open another one.</summary>
public sealed class Destination(World world)
{
    /// <summary>Null for the scene in which the player begins.</summary>
    public string? SceneName { get; private set; }

    /// <summary>Chooses what the scene shows, such as the galaxy of the star map. Called with the game's services before the scene is loaded.</summary>
    public Action<Container>? PrepareScene { get; private set; }

    /// <summary>
    /// Opens a scene. If it needs the game's services, this loads the start, which creates them and then leads to the scene.
    /// Any other scene is loaded at once.
    /// </summary>
    /// <param name="scene">Null for the scene in which the player begins.</param>
    /// <param name="prepare"><inheritdoc cref="PrepareScene"/></param>
    public Scene Open(string? scene = null, Action<Container>? prepare = null, DebugLaunchConfig? launchConfig = null)
    {
        bool needsStart = Array.Exists(VellGame.Scenes, definition => definition.Name == scene && definition.Parent == BootstrapScene.Name);
        (SceneName, PrepareScene) = (needsStart ? scene : null, prepare);
        return world.Scenes.Load(needsStart ? StartScene.Name : scene ?? StartScene.Name, container =>
        {
            if (launchConfig != null) container.Bind<DebugLaunchConfig>().AndInterfaces().ToInstance(launchConfig);
        });
    }
}
