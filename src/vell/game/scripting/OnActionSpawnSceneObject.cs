namespace Vell.Game.Scripting;

/// <summary>Copies an object to the position of this one.</summary>
public sealed class OnActionSpawnSceneObject : VantrelInitializableBehaviour, IActionResponder
{
    [Authored] internal SceneObject sceneObjectToSpawn = null!;
    [Inject] readonly Instantiator instantiator = null!;

    public void DispatchEvent(IVantrelWrapper? extras) => instantiator.Copy(sceneObjectToSpawn).Transform.Position = Transform.Position;
}
