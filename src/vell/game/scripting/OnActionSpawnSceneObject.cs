namespace Vell.Game.Scripting;

/// <summary>Makes an object where this one is.</summary>
public sealed class OnActionSpawnSceneObject : VantrelInitializableBehaviour, IActionResponder
{
    [Authored] internal SceneObject sceneObjectToSpawn = null!;
    [Inject] readonly Instantiator instantiator = null!;

    public void DispatchEvent(IVantrelWrapper? provider) => instantiator.Copy(sceneObjectToSpawn).Transform.Position = Transform.Position;
}
