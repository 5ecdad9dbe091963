/*
 * Checks the badges that mark new items, first a single badge on a screen and then a panel that
 * takes its numbers from BreadcrumbManager. Each test runs in a TestServiceScene of its own,
 * because xUnit creates a new instance of the class per test and disposes it afterwards. The panel
 * test is one chain: aliens are put into the inventory, and every later step changes the count
 * that the step before it left behind.
 */
using Vell.Game.Menu;

namespace Vell.Tests.Menu;

public sealed class BreadcrumbTests : IDisposable
{
    readonly TestServiceScene scene = new();

    public void Dispose() => scene.Dispose();

    [Fact]
    public void A_badge_switched_off_while_its_screen_was_inactive_stays_hidden_when_the_screen_returns()
    {
        var screen = new SceneObject("Screen", isRect: true);
        var badge = new TemplateNode(screen, "", scene.Test.World.Resources).Child("Badge").NotificationBadge();
        screen.Transform.SetParent(scene.Scene.Create("Screens").Transform);
        badge.SetActive(true);
        scene.Test.Step(2);
        Assert.True(badge.BadgeText.Object.IsActiveInHierarchy);
        // The order matters: the badge is switched off while its parent is already inactive, and
        // only then does the screen return.
        screen.SetActive(false);
        badge.SetActive(false);
        screen.SetActive(true);
        Assert.False(badge.BadgeText.Object.IsActiveInHierarchy);
    }

    [Fact]
    public void The_badge_counts_new_items_except_those_that_are_held_back_or_already_seen()
    {
        foreach (string id in new[] { "a", "b", "c" })
        {
            scene.Services.Resolve<InventoryAlienCreator>().TryCreateAlienInstance(out var alien, "vespra", archetypeID: "0", id, tier: 1, level: 1, xp: 0);
            scene.Services.Resolve<Inventory>().AddAlien(alien!, isNew: true);
        }
        var manager = scene.Services.Instantiator.AddComponent<BreadcrumbManager>(scene.Scene.Create("Breadcrumbs"));
        // The panel has a badge for new aliens and one for new crystals, of which there are none.
        var panel = scene.Services.Instantiator.Create<BreadcrumbPanel.Factory>()
            .Create(scene.Scene.Create("Place").Transform, [new(manager.NewTorks, manager.GetSprite(BreadcrumbCountType.TORK)),
                new(manager.NewLoot, manager.GetSprite(BreadcrumbCountType.LOOT))]);
        var element = scene.Services.Resolve<InventoryUI>().GetWrappedItem("a")!.Data;
        // The lens holds back one of the three new aliens, so the badge shows 2. The badge for
        // crystals has nothing to count and is inactive, which is why only one text is expected.
        var holdBackLens = manager.RequestOverrideLens(element);
        Assert.Equal(["2"], VisibleCounts());

        holdBackLens.Finish();
        Assert.Equal(["3"], VisibleCounts());
        // The alien is no longer held back but counts as seen now, so 3 becomes 2 once the totals
        // are updated.
        element.FlagAsOld();
        manager.UpdateTotals();
        Assert.Equal(["2"], VisibleCounts());

        // A panel in the pool no longer follows the counts.
        panel.ReturnToPool();
        manager.RequestOverrideLens(element);
        Assert.Equal(["2"], VisibleCounts());

        // Inactive badges are searched too and then filtered by their own active flag, so the
        // texts can still be read when the panel above them is inactive.
        string[] VisibleCounts() => [.. panel.Object.GetAllInChildren<BreadcrumbComp>(includeInactive: true).Where(static badge => badge.Object.IsActive)
            .Select(static badge => badge.NotificationBadge.BadgeText.Text)];
    }
}
