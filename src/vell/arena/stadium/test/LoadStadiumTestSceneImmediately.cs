using Vell.App.Debug;

namespace Vell.Arena;

/// <summary>Opens the scene in which all views of a stadium can be shown, with these two aliens in it.</summary>
public sealed class LoadStadiumTestSceneImmediately : Component
{
    /// <summary>Whether to open the testers' launch menu instead, and to unload everything else.</summary>
    [Authored] public bool LoadSceneDebugLaunch;
    [Authored] public AlienBaseScriptable LeftAlien = null!, RightAlien = null!;

    protected override void Created()
    {
        for (int i = Transform.ChildCount - 1; i >= 0; i--) Transform[i].Object.Destroy();
    }

    protected override void Start()
    {
        if (LoadSceneDebugLaunch)
        {
            World.Scenes.LoadAsync(DebugLaunchScene.Name, single: true);
            return;
        }
        // The other scenes stay loaded, because they hold what testers need to watch the stadium.
        World.Scenes.LoadAsync(TorkStadiumTest.Scene, bind: container =>
        {
            container.Bind<AlienBaseScriptable>().Id(TorkStadiumTest.Left).ToInstance(LeftAlien);
            container.Bind<AlienBaseScriptable>().Id(TorkStadiumTest.Right).ToInstance(RightAlien);
        });
    }
}
