namespace Vell.App.Debug;

/// <summary>A scene that carries it makes way for the testers' menu; what lies below it never begins.</summary>
public sealed class LoadDebugLaunchSceneImmediately : Component
{
    protected override void Created()
    {
        for (int i = Transform.ChildCount - 1; i >= 0; i--) Transform[i].Object.SetActive(false);
    }

    protected override void Start() => World.Scenes.LoadAsync(DebugLaunchScene.Name, single: true);
}
