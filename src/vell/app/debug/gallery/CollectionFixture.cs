using Kestra.Vantrel.Util;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Provides what the collection's screens need: a player who owns something, and a back button that leads to the gallery.</summary>
sealed class CollectionFixture : Component
{
    SceneObject servicesRoot = null!;

    /// <summary>The player whose collection the screens show. Has methods that add to the collection.</summary>
    public RewardStage Player { get; private set; } = null!;
    public Container Services { get; private set; } = null!;

    public static CollectionFixture SetUpPage(SceneObject page)
    {
        var collection = page.Add<CollectionFixture>();
        collection.Player = RewardStage.SetUpPage(page);
        // The collection's screens have their own back button, which clicks this one.
        page.Transform.Find("Back")!.Object.SetActive(false);
        collection.servicesRoot = page.Scene!.Create("Collection");
        collection.Services = CreateServices(collection.Player.Services, collection.servicesRoot.Transform);
        return collection;
    }

    /// <param name="createScreen">Creates the screen. Its argument is the callback for going back.</param>
    public T Open<T>(Func<Action, T> createScreen) where T : DepthPanel
    {
        var screen = createScreen(() => Object.Transform.Find("Back")!.Object.Get<Button>()!.Click());
        screen.SetActive(true);
        return screen;
    }

    protected override void Destroyed()
    {
        servicesRoot.Destroy();
        // Destroys only the screens of this page: the next page may have opened its own already.
        var pool = Services.Resolve<PoolingService>();
        foreach (var root in Object.Scene!.Roots.ToArray())
            if (root.Get<VantrelPoolable>()?.Origin == pool) root.Destroy();
        Services.Dispose();
    }

    /// <summary>Opens the list of aliens for the first place of the team.</summary>
    internal static SelectionPanel OpenAlienSelection(Container services, Action onBack)
    {
        var inventory = services.Resolve<InventoryUI>();
        var sortingByTier = services.Resolve<SelectionSortingByStarRating>();
        return services.Resolve<SelectionPanel.Factory>().Create(new()
        {
            onClose = onBack,
            initialFocus = inventory.GetAlienLoadOut()[0],
            forElements = inventory.GetAllAliens,
            additionalSortingMetrics = [sortingByTier],
            defaultMetric = sortingByTier,
            forcedPrimarySortingMetrics = [services.Resolve<SelectionSortingByEquipped>()],
        });
    }

    /// <param name="player">Services of a player who has rewards and currencies.</param>
    internal static Container CreateServices(Container player, Transform? parent = null) => player.CreateSubContainer(Install, parent);

    static void Install(Container container)
    {
        container.Install<CollectionInstaller>();
        container.Bind<IPanelNavigationController>().To<PanelNavigationControllerBasic>().ToNewComponentOnNewObject().Single();
        container.Bind<BackButtonController>().ToNewComponentOnNewObject().Single();
        container.Bind<BreadcrumbManager>().ToNewComponentOnNewObject().Single();
        container.Install<CollectionScreensInstaller>();
    }
}
