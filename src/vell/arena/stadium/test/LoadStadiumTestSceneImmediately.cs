using Vell.App.Debug;

namespace Vell.Arena;

/// <summary>Leads to the scene in which all views of a stadium can be called up, with these two in it.</summary>
public sealed class LoadStadiumTestSceneImmediately : Component
{
    /// <summary>Lets the tester choose first how the game starts; nothing else stays.</summary>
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
        // The scenes that are there stay: they hold what testers look on with.
        World.Scenes.LoadAsync(TorkStadiumTest.Scene, bind: container =>
        {
            container.Bind<AlienBaseScriptable>().Id(TorkStadiumTest.Left).ToInstance(LeftAlien);
            container.Bind<AlienBaseScriptable>().Id(TorkStadiumTest.Right).ToInstance(RightAlien);
        });
    }
}
