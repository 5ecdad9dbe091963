namespace Vell.Game.Scripting;

/// <summary>Changes to another scene. An error while another change is under way.</summary>
public sealed class OnActionLoadScene : Component, IActionResponder
{
    [Authored] internal string SceneToLoad = "";
    [Inject] readonly AsyncLoadManager loadManager = null!;

    public void DispatchEvent(IVantrelWrapper? provider) => loadManager.TryLoadSceneAsync(SceneToLoad);
}
