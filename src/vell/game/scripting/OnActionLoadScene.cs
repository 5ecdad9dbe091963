namespace Vell.Game.Scripting;

/// <summary>Loads another scene. This is an error while another scene is being loaded.</summary>
public sealed class OnActionLoadScene : Component, IActionResponder
{
    [Authored] internal string SceneToLoad = "";
    [Inject] readonly AsyncLoadManager loadManager = null!;

    public void DispatchEvent(IVantrelWrapper? extras) => loadManager.TryLoadSceneAsync(SceneToLoad);
}
