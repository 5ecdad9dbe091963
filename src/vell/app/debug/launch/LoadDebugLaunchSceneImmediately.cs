namespace Vell.App.Debug;

/// <summary>Replaces its scene by the testers' launch menu. Its child objects never start.</summary>
public sealed class LoadDebugLaunchSceneImmediately : Component
{
    protected override void Created()
    {
        for (int i = Transform.ChildCount - 1; i >= 0; i--) Transform[i].Object.SetActive(false);
    }

    protected override void Start() => World.Scenes.LoadAsync(DebugLaunchScene.Name, single: true);
}
