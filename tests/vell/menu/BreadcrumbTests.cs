using Vell.Game.Menu;

namespace Vell.Tests.Menu;

public sealed class BreadcrumbTests : IDisposable
{
    readonly TestServiceScene scene = new();

    public void Dispose() => scene.Dispose();

    [Fact]
    public void A_sign_that_went_while_its_screen_was_away_does_not_return_with_it()
    {
        var screen = new SceneObject("Screen", isRect: true);
        var badge = new TemplateNode(screen, "", scene.Test.World.Resources).Child("Badge").NotificationBadge();
        screen.Transform.SetParent(scene.Scene.Create("Screens").Transform);
        badge.SetActive(true);
        scene.Test.Step(2);
        Assert.True(badge.BadgeText.Object.IsActiveInHierarchy);
        screen.SetActive(false);
        badge.SetActive(false);
        screen.SetActive(true);
        Assert.False(badge.BadgeText.Object.IsActiveInHierarchy);
    }

    [Fact]
    public void What_is_new_counts_when_it_has_been_shown_and_no_longer_when_it_has_been_seen()
    {
        foreach (string id in new[] { "a", "b", "c" })
        {
            scene.Services.Resolve<InventoryAlienCreator>().TryCreateAlienInstance(out var alien, "vespra", "0", id, 1, 1, 0);
            scene.Services.Resolve<Inventory>().AddAlien(alien!, isNew: true);
        }
        var manager = scene.Services.Instantiator.AddComponent<BreadcrumbManager>(scene.Scene.Create("Breadcrumbs"));
        var signs = scene.Services.Instantiator.Create<BreadcrumbPanel.Factory>()
            .Create(scene.Scene.Create("Place").Transform, [new(manager.NewTorks, manager.GetSprite(BreadcrumbCountType.TORK)),
                new(manager.NewLoot, manager.GetSprite(BreadcrumbCountType.LOOT))]);
        var element = scene.Services.Resolve<InventoryUI>().GetWrappedItem("a")!.Data;
        var held = manager.RequestOverrideLens(element);
        Assert.Equal(["2"], Shown());

        held.Finish();
        Assert.Equal(["3"], Shown());
        element.FlagAsOld();
        manager.UpdateTotals();
        Assert.Equal(["2"], Shown());

        signs.ReturnToPool();
        manager.RequestOverrideLens(element);
        Assert.Equal(["2"], Shown());

        string[] Shown() => [.. signs.Object.GetAllInChildren<BreadcrumbComp>(includeInactive: true).Where(static sign => sign.Object.IsActive)
            .Select(static sign => sign.NotificationBadge.BadgeText.Text)];
    }
}
