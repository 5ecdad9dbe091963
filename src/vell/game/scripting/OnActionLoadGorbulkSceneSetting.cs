namespace Vell.Game.Scripting;

/// <summary>Loads the scene of a setting. This is an error while another scene is being loaded.</summary>
public sealed class OnActionLoadGorbulkSceneSetting : Component, IActionResponder
{
    [Authored] internal SceneSetting SceneToLoad = null!;
    [Inject] readonly AsyncLoadManager loadManager = null!;

    public void DispatchEvent(IVantrelWrapper? extras) => loadManager.TryLoadSceneAsync(SceneToLoad.Scene.RuntimePath!);
}
