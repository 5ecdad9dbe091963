namespace Vell.App.Debug;

/// <summary>Unloads its scene at once. Its child objects never start.</summary>
public sealed class UnloadSceneImmediately : Component
{
    protected override void Created()
    {
        for (int i = Transform.ChildCount - 1; i >= 0; i--) Transform[i].Object.SetActive(false);
    }

    protected override void Start() => World.Scenes.UnloadAsync(Object.Scene!);
}
