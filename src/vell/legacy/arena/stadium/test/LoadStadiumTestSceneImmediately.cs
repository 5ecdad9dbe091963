namespace Vell.Legacy.Arena;

/// <summary>Leads to the scene in which all views of a stadium can be called up, with these two in it.</summary>
public sealed class LoadStadiumTestSceneImmediately : Component
{
    [Authored] public AlienBaseScriptable LeftAlien = null!, RightAlien = null!;

    // The scenes that are there stay: they hold what testers look on with.
    protected override void Start() => World.Scenes.LoadAsync(TorkStadiumTest.Scene, bind: container =>
    {
        container.Bind<AlienBaseScriptable>().Id(TorkStadiumTest.Left).ToInstance(LeftAlien);
        container.Bind<AlienBaseScriptable>().Id(TorkStadiumTest.Right).ToInstance(RightAlien);
    });
}
