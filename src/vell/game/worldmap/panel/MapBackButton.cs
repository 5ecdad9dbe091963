using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Menu;
using Vell.Game.Tutorial;

namespace Vell.Game.WorldMap;

/// <summary>Leads from the map to the menu, unless the map is showing something or the tutorial wants the player to stay here.</summary>
public sealed class MapBackButton : Component
{
    [Inject] readonly BackButton.Factory backButtonFactory = null!;
    [Inject] readonly VellWorldMapActionQueue actionQueue = null!;
    [Inject] readonly PendingMenuManager pendingMenu = null!;
    [Inject] readonly VellNavigablePanelDatabase panels = null!;
    [Inject] readonly AsyncLoadManager loadManager = null!;
    [Inject] readonly SceneDatabase sceneDB = null!;
    [Inject] readonly TutorialTracker tracker = null!;
    [Inject] readonly GameHud gameHud = null!;

    readonly DiscernibleStruct<bool> isHighlighted = new(false);
    BackButton button = null!;
    ILens? nonInteractableLens, hiddenLens, shopClosed;

    protected override void Start()
    {
        button = backButtonFactory.Create(Leave, isHighlighted);
        // Keeps the protection against double taps: a double tap that closes the team screen must not also leave the map.
        button.Button.Get<AllowRapidTaps>()!.Enabled = false;
        tracker.CurrentRequirement.OnValueChanged += FollowTutorial;
        FollowTutorial();
    }

    protected override void Destroyed() => tracker.CurrentRequirement.OnValueChanged -= FollowTutorial;

    protected override void Frame()
    {
        if (actionQueue.IsExecuting || actionQueue.HasPending) nonInteractableLens ??= button.RequestButtonNonInteractable();
        else LensUtilities.FlushLens(ref nonInteractableLens);
    }

    void FollowTutorial()
    {
        if (tracker.WantsMap(sceneDB))
        {
            hiddenLens ??= button.RequestHidden();
            // The currencies would lead to the menu, too.
            shopClosed ??= gameHud.RequestLens(priority: 0, isVisible: true, IsInteractable: false);
        }
        else
        {
            LensUtilities.FlushLens(ref hiddenLens);
            LensUtilities.FlushLens(ref shopClosed);
        }
        isHighlighted.UpdateValue(tracker.WantsOtherScene(sceneDB));
    }

    void Leave()
    {
        // The Escape key still works while a battle is already loading.
        if (!loadManager.CanBeginAsyncLoad) return;
        pendingMenu.SetFocus(panels.Play, instructions: null);
        loadManager.TryLoadSceneAsync(sceneDB.Menu!.Scene.RuntimePath!);
    }
}
