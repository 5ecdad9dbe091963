/*
 * Polls the action queue in every frame and blocks the back button while map actions run or wait;
 * pressing the button picks the menu panel to focus and then loads the menu scene.
 */
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Menu;

namespace Vell.Game.WorldMap;

/// <summary>Leads from the map to the menu, when nothing happens on the map.</summary>
public sealed class MapWayBack : Component
{
    [Inject] readonly BackButton.Factory backButtonFactory = null!;
    [Inject] readonly VellWorldMapActionQueue actionQueue = null!;
    [Inject] readonly PendingMenuManager pendingMenu = null!;
    [Inject] readonly VellNavigablePanelDatabase panels = null!;
    [Inject] readonly AsyncLoadManager loadManager = null!;
    [Inject] readonly SceneDatabase sceneDB = null!;

    BackButton button = null!;
    ILens? wait;

    protected override void Start() => button = backButtonFactory.Create(Leave, null);

    protected override void Frame()
    {
        // The ??= keeps one lens for the whole busy period, so later busy frames request no
        // further ones.
        if (actionQueue.IsExecuting || actionQueue.HasPending) wait ??= button.RequestButtonNonInteractable();
        else LensUtilities.FlushLens(ref wait);
    }

    void Leave()
    {
        pendingMenu.SetFocus(panels.Play, null);
        loadManager.TryLoadSceneAsync(sceneDB.Menu!.Scene.RuntimePath!);
    }
}
