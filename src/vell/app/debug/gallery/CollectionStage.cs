using Kestra.Vantrel.Util;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>What the screens of the collection need around them: a player who owns something, and a way back, which leads to the gallery.</summary>
sealed class CollectionStage : Component
{
    SceneObject stage = null!;

    public RewardStage Player { get; private set; } = null!;
    public Container Services { get; private set; } = null!;

    public static CollectionStage SetUpPage(SceneObject page)
    {
        var made = page.Add<CollectionStage>();
        made.Player = RewardStage.SetUpPage(page);
        page.Transform.Find("Back")!.Object.SetActive(false);
        made.stage = page.Scene!.Create("Collection");
        made.Services = CreateServices(made.Player.Services, made.stage.Transform);
        return made;
    }

    /// <param name="make">Receives what is to be done when the player goes back.</param>
    public T Open<T>(Func<Action, T> make) where T : DepthPanel
    {
        var made = make(() => Object.Transform.Find("Back")!.Object.Get<Button>()!.Click());
        made.SetActive(true);
        return made;
    }

    protected override void Destroyed()
    {
        stage.Destroy();
        // The next page may have opened screens already.
        var pool = Services.Resolve<PoolingService>();
        foreach (var root in Object.Scene!.Roots.ToArray())
            if (root.Get<VantrelPoolable>()?.Origin == pool) root.Destroy();
        Services.Dispose();
    }

    /// <summary>The list for the first place of the team.</summary>
    internal static SelectionPanel ChooseAlien(Container services, Action back)
    {
        var items = services.Resolve<InventoryUI>();
        var byTier = services.Resolve<SelectionSortingByStarRating>();
        return services.Resolve<SelectionPanel.Factory>().Create(new()
        {
            onClose = back,
            initialFocus = items.GetAlienLoadOut()[0],
            forElements = items.GetAllAliens,
            additionalSortingMetrics = [byTier],
            defaultMetric = byTier,
            forcedPrimarySortingMetrics = [services.Resolve<SelectionSortingByEquipped>()],
        });
    }

    /// <param name="player">Has rewards and a purse around them.</param>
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
