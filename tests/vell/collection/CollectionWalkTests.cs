/*
 * Plays the collection with random taps and checks after each round that the inventory and the
 * screen show the same. Receive first gives the player items; then each round opens a tab if the
 * menu is at its root, taps what Choose returns, waits for the synchronization and calls Check. At
 * the end, the game sends what is still unsent and closes, and a second game on the same data
 * folder must load the same inventory.
 */
using System.Globalization;
using Vell.App;
using Vell.Game.Ads;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.Shop;
using Vell.Server.Testing;
using Vell.Tests.App;
using Vell.Tests.Profile;

namespace Vell.Tests.Collection;

/// <summary>A finger that taps whatever the screens of the collection offer: it equips, swaps, sorts, raises, sells and opens.</summary>
public sealed class CollectionWalkTests
{
    // 1,000 take ten seconds.
    static readonly int steps = int.Parse(Environment.GetEnvironmentVariable("VELL_TAPS") ?? "150", CultureInfo.InvariantCulture);

    /// <summary>
    /// The fixed seed repeats the same choices as long as the screens offer the same buttons in the
    /// same order.
    /// </summary>
    readonly Random random = new(5);

    [Fact]
    public void Model_screen_and_server_agree_whatever_the_player_does()
    {
        // Both games use this folder, so the second one finds what the first one has stored.
        string folder = Path.Combine(TestServer.Shared.Folder, "walk");
        string[] owned;
        using (var game = new TestGame(MenuScene.Name, dataFolder: folder))
        {
            var navigation = game.Resolve<PanelNavigationController>();
            game.Until(() => game.World.Scenes.Find<LoadingPanel>()!.IsOffscreen && navigation.AtRoot);
            string before = string.Join('\n', Receive(game).Describe());
            for (int i = 0; i < steps; i++)
            {
                if (navigation is { AtRoot: true, NonInteractive: false }) game.Tap(navigation.NavOverlay.GetTrayButtonTransform(OneOf(navigation.Tabs.Where(IsOurs)))!);
                // Without a button to tap, the round only lets time pass and checks.
                if (Choose(game) is { } button) game.Tap(button);
                // Waits 0 to 19 frames, so that some taps come while the screen is still moving.
                game.Step(random.Next(20));
                game.Until(() => game.Resolve<OnlineSyncPanel>().IsFullyOffscreen);
                Check(game);
            }
            var (profile, inventory) = (game.Resolve<ProfileInterface>(), game.Resolve<IReadableInventory>());
            // The server keeps the last hero of a team that has none.
            if (!inventory.AnyCharacterEquipped()) profile.EquipCharacter(0, inventory.GetAllCharacters()[0].ItemInformation.InstanceID);
            // Sends the changes that are still waiting. Otherwise, the second game could load an
            // older state than the one described here.
            var told = profile.FlushAll();
            game.Until(() => !told.IsPending());
            owned = inventory.Describe();
            Assert.NotEqual(before, string.Join('\n', owned));
        }
        using var again = new TestGame(MenuScene.Name, dataFolder: folder);
        // Sorted, because only the items and their state have to agree, not the order in which
        // they are listed.
        Assert.Equal(owned.Order(), again.Resolve<IReadableInventory>().Describe().Order());
    }

    /// <summary>Null: there is nothing to tap at the moment.</summary>
    Button? Choose(TestGame game)
    {
        // An advertisement comes first: while there is one, its close button is the only choice.
        if (game.World.Scenes.Find<HouseAdScreen>() is { } advertisement) return advertisement.close;
        var buttons = game.World.Scenes.Find(MenuScene.Name)!.Roots.SelectMany(static root => root.GetAllInChildren<Button>()).Where(IsOurs).ToList();
        // Who is asked whether they are sure often are.
        var confirm = buttons.Find(static button => button.GetInParents<ConfirmableCurrencyPurchaseButton>()?.IsVisualizingConfirm.Current == true);
        if (confirm != null && random.Next(2) == 0) return confirm;
        // One card is like the other: all of them are as likely as each of the other buttons.
        var choices = buttons.GroupBy(static button => button.GetInParents<RowList>() ?? (Component)button).ToList();
        // Buttons in the same RowList form one group, and a button outside of any is a group by
        // itself. With a list of ten cards and two other buttons, each group has a chance of 1/3,
        // and so each card 1/30.
        return choices.Count > 0 ? OneOf(OneOf(choices)) : null;
    }

    /// <summary>
    /// Needs at least one choice, and fails if there is none. The list is made once, so that the
    /// count and the chosen item belong together.
    /// </summary>
    T OneOf<T>(IEnumerable<T> choices)
    {
        var all = choices.ToList();
        return all[random.Next(all.Count)];
    }

    static bool IsOurs(NavigablePanelScriptable tab) => tab.AssetName is "Team" or "Home";

    /// <summary>
    /// One of these parents is enough. Buttons elsewhere are left alone, so that the walk doesn't
    /// leave the collection.
    /// </summary>
    static bool IsOurs(Button button) => button.IsInteractable
        && (button.GetInParents<SelectionPanel>() ?? button.GetInParents<TeamSelectorComp>() ?? button.GetInParents<FillableSlot>()
            ?? button.GetInParents<BackButton>() ?? button.GetInParents<DepthPanel>() ?? (Component?)button.GetInParents<SequencePanel>()) != null;

    static IReadableInventory Receive(TestGame game)
    {
        var request = game.Resolve<GameProfileRequestFactory>().Create(ProfileModificationReason.Debug);
        var aliens = game.Resolve<InventoryAlienCreator>();
        // The fixed order keeps the aliens in the same sequence in each run, which the seeded
        // choices rely on.
        foreach (string kind in game.Resolve<VellScriptableDatabase>().AllAlienBaseList.Keys.Order(StringComparer.Ordinal))
            request.AddItem(new ProfileRequestItemAddAlien(kind, "0", aliens.GenerateUniqueAlienInstanceID(), 2, 3));
        foreach (string hero in (ReadOnlySpan<string>)["nima", "toby", "brann"])
            request.AddItem(new ProfileRequestItemAddCharacter(hero, "walk_" + hero, 2, 1));
        // Crystals 0, 3 and 6 are still locked and the other six are ready, so the walk can meet
        // both.
        for (int i = 0; i < 9; i++) request.AddItem(new ProfileRequestItemAddLootBox("crystal_common", $"walk{i}", readyToOpen: i % 3 > 0));
        request.AddCurrencyDelta(CurrencyType.BasicCurrency, 10_000);
        request.AddCurrencyDelta(CurrencyType.PremiumCurrency, 10_000);
        var received = game.Resolve<ProfileInterface>().SendCustomRequest(request);
        game.Until(() => !received.IsPending());
        // A request that failed isn't pending either, so the end of the wait alone doesn't prove
        // that the items have arrived.
        Assert.True(received.IsResolved());
        return game.Resolve<IReadableInventory>();
    }

    static void Check(TestGame game)
    {
        var inventory = game.Resolve<IReadableInventory>();
        // A free slot holds an empty string, not null.
        string[] team = [.. inventory.GetAlienLoadOut().Select(static slot => slot.SlottedItem)];
        Assert.All(team, id => Assert.True(id.Length == 0 || inventory.GetAlien(id) != null));
        var places = game.World.Scenes.Find<TeamSelectorComp>(includeInactive: true)!.TorkSlots;
        // The places on the screen are compared only once they are linked to slots. An empty place
        // has no element, which becomes the empty string that the inventory uses.
        if (places[0].LinkedSlot != null) Assert.Equal(team, places.Select(static place => place.ReferenceElement?.InstanceID ?? ""));

        // A list that is closed or still opening or closing isn't compared, since its cards may
        // not be up to date.
        if (game.World.Scenes.Find<SelectionPanel>() is not { } list || !list.IsFullyActive()) return;
        foreach (var card in list.Object.GetAllInChildren<SelectionButton>())
            Assert.Equal((true, card.ReferenceElement!.InUse), (inventory.IsExistingInstance(card.ReferenceElement.InstanceID), card.Animator.GetBool("Equipped")));
    }
}
