namespace Vell.Game.Scripting;

/// <inheritdoc cref="OnActionLoadScene"/>
public sealed class OnActionLoadGorbulkSceneSetting : Component, IActionResponder
{
    [Authored] internal SceneSetting SceneToLoad = null!;
    [Inject] readonly AsyncLoadManager loadManager = null!;

    public void DispatchEvent(IVantrelWrapper? provider) => loadManager.TryLoadSceneAsync(SceneToLoad.Scene.RuntimePath!);
}
