using Vell.Game.Menu;
using Vell.Game.Tutorial;

namespace Vell.Game.WorldMap;

/// <summary>The ways from the map to the menu. They are closed for a game without one, and while the tutorial wants the player here.</summary>
public sealed class MapExit : VantrelInitializableBehaviour
{
    [Authored] internal Button button = null!;
    [Authored] internal SceneObject highlight = null!;
    [Authored] internal NavigablePanelScriptable playPanel = null!;
    [Inject] readonly SceneDatabase sceneDB = null!;
    [Inject] readonly AsyncLoadManager loadManager = null!;
    [Inject] readonly PendingMenuManager pendingNavigable = null!;
    [Inject] readonly TutorialTracker tracker = null!;
    [Inject] readonly GameHud gameHud = null!;

    string? MenuScene => sceneDB.Menu?.Scene.RuntimePath is { } menu && World.Scenes.IsRegistered(menu) ? menu : null;

    public void ToMenu()
    {
        if (MenuScene is not { } menu || !loadManager.CanBeginAsyncLoad) return;
        pendingNavigable.SetFocus(playPanel, null);
        loadManager.TryLoadSceneAsync(menu);
    }

    protected override void Initialized()
    {
        // Its buttons lead to the shop, which is in the menu.
        if (MenuScene == null) gameHud.RequestLens(1, isVisible: true, IsInteractable: false);
        tracker.CurrentRequirement.OnValueChanged += Configure;
        Configure();
    }

    protected override void Destroyed() => tracker.CurrentRequirement.OnValueChanged -= Configure;

    void Configure()
    {
        var wanted = tracker.GetActiveBeg<TutorialBegNavigateToScene>();
        button.Object.SetActive(MenuScene != null && (wanted == null || wanted.Scene != sceneDB.Map));
        highlight.SetActive(wanted != null);
    }
}
