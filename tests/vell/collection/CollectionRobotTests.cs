using System.Globalization;
using Vell.App.Debug;
using Vell.Framework.Online;
using Vell.Game.Ads;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.Shop;
using Vell.Server.Players;
using Vell.Server.Storage;
using Vell.Server.Testing;
using Vell.Tests.App;
using Vell.Tests.Profile;

namespace Vell.Tests.Collection;

/// <summary>Taps on random buttons of the collection's screens, which equip, swap, level up, sell, open and sort.</summary>
public sealed class CollectionRobotTests : IDisposable
{
    // After changes to these screens, run this with 1,000 steps: see benchmarks/README.md
    static readonly int steps = int.Parse(Environment.GetEnvironmentVariable("VELL_COLLECTION_STEPS") ?? "40", CultureInfo.InvariantCulture);
    static readonly string[] tabs = ["Home", "Team"];

    readonly TestGame game = TestGame.InMenu();
    readonly Random random = new(steps);
    readonly List<RaycastHit> hits = [];
    readonly HashSet<string> actionsDone = [];
    string last = "the start";

    public void Dispose() => game.Dispose();

    PanelNavigationController Navigation => game.Resolve<PanelNavigationController>();
    Inventory Inventory => game.Resolve<Inventory>();

    [Fact]
    public void Inventory_screen_and_server_agree_after_every_random_tap_in_the_collection()
    {
        Receive();
        Button? button = null;
        var before = ReadInventory();
        for (int step = 0; step < steps; step++)
        {
            Settle();
            CheckServer();
            CheckScreen();
            RecordActions(before, before = ReadInventory());
            button = Choose(button);
            last = $"step {step}: {button.Object.Name} of {string.Join(" < ", Parents(button.Object).Take(6))}";
            game.Tap(button);
            // Sometimes taps twice, like an impatient player.
            if (random.Next(5) == 0) game.Tap(button);
        }
        if (steps >= 1000) Assert.Empty(((string[])["equipped", "opened", "raised", "ripening", "sold"]).Except(actionsDone));
    }

    /// <summary>Gives the player as much as somebody has after weeks of play.</summary>
    void Receive()
    {
        var request = game.Resolve<GameProfileRequestFactory>().Create(ProfileModificationReason.Debug);
        var content = game.Resolve<VellScriptableDatabase>();
        foreach (var (alien, i) in content.AllAlienBaseList.Keys.Order(StringComparer.Ordinal).Take(24).Select(static (alien, i) => (alien, i)))
            request.AddItem(new ProfileRequestItemAddAlien(alien, "0", game.Resolve<InventoryAlienCreator>().GenerateUniqueAlienInstanceID(), i % 5 + 1, i % 4 + 1));
        foreach (string hero in content.AllCharacterBaseList.Keys.Order(StringComparer.Ordinal).Take(6))
            request.AddItem(new ProfileRequestItemAddCharacter(hero, game.Resolve<InventoryCharacterCreator>().GenerateUniqueCharacterInstanceID(), 3, 1));
        for (int i = 0; i < 12 + steps / 20; i++)
        {
            request.AddItem(new ProfileRequestItemAddLootBox(
                i % 3 == 0 ? "crystal_star" : "crystal_common", game.Resolve<InventoryLootBoxCreator>().GenerateUniqueLootInstanceID(), readyToOpen: i % 4 == 0));
        }
        request.AddCurrencyDelta(CurrencyType.BasicCurrency, 1_000_000);
        request.AddCurrencyDelta(CurrencyType.PremiumCurrency, 100_000);
        var change = game.Resolve<ProfileInterface>().SendCustomRequest(request);
        game.Until(() => !change.IsPending());
    }

    /// <summary>Waits until the player could tap on something again.</summary>
    void Settle()
    {
        game.Step(3);
        for (int quietFrames = 0, frame = 0; quietFrames < 10; frame++)
        {
            Assert.True(frame < 1800, "Nothing can be tapped after " + last);
            game.Step();
            bool isQuiet = game.Resolve<OnlineSyncPanel>().IsFullyOffscreen && !game.Resolve<IInputBlockingOverlay>().IsBlocking
                && (IsCovered || Navigation.CurrentPanel.IsFullyActive() && !Navigation.NonInteractive) && Offered().Any();
            quietFrames = isQuiet ? quietFrames + 1 : 0;
        }
    }

    /// <summary>Whether a reward, a question or an advertisement covers the collection.</summary>
    bool IsCovered => game.World.Scenes.Find<HouseAdScreen>() != null || game.World.Scenes.Find<SequencePanel>(includeInactive: false) != null;

    /// <summary>Often continues what the last tap began. Otherwise each kind of button is equally likely, however many there are of it.</summary>
    Button Choose(Button? lastButton)
    {
        var buttons = Offered().ToList();
        if (random.Next(2) == 0 && lastButton.IsAlive())
        {
            if (lastButton.GetInParents<ConfirmableCurrencyPurchaseButton>() is { IsVisualizingConfirm.Current: true } && buttons.Contains(lastButton))
            {
                // The question ignores taps that come before anybody could have read it.
                game.Step(20);
                return lastButton;
            }
            if (lastButton.Object.Get<SelectionButton>() != null && buttons.Find(static button => button.Object.Name == "Main") is { } main) return main;
            if (lastButton.Object.Name == "Sell" && buttons.Find(static button => button.Transform.Parent!.Name == "Sale") is { } sale) return sale;
        }
        var kinds = buttons.GroupBy(static button => button.Object.Get<SelectionButton>() is { } card ? "card " + card.ReferenceElement!.InUse : button.Object.Name).ToList();
        var kind = kinds[random.Next(kinds.Count)].ToList();
        return kind[random.Next(kind.Count)];
    }

    IEnumerable<Button> Offered() => game.World.Scenes.Loaded.SelectMany(static scene => scene.Roots).SelectMany(static root => root.GetAllInChildren<Button>())
        .Where(button => button.IsUsable && IsWanted(button) && IsInReach(button));

    /// <summary>Whether a button belongs to the collection. Those that lead out of it are left to other tests.</summary>
    bool IsWanted(Button button)
    {
        if (button.GetInParents<GameHud>() != null || button.GetInParents<NavigableHomePanelButton>() != null) return false;
        return button.GetInParents<NavOverlay>() == null
            || Navigation.Tabs.Any(tab => tabs.Contains(tab.AssetName) && button.Transform.IsChildOf(Navigation.NavOverlay.GetTrayButtonTransform(tab)!));
    }

    bool IsInReach(Button button)
    {
        hits.Clear();
        game.World.Scenes.Find<EventSystem>(includeInactive: false)!.RaycastAll(Robot.PixelOrDefault(button), hits);
        return hits.Count > 0 && hits[0].Object.GetInParents<Selectable>() == button;
    }

    Owned ReadInventory() => new(
        Inventory.GetAllAliens().Count + Inventory.GetNumOwnedCharacters(), Inventory.GetAllAliens().Sum(static alien => alien.Progress.Level.Current),
        Inventory.GetAllLoots().Count, string.Join(' ', Inventory.GetAliensLoadOutInstanceIds()), Inventory.GetLootLoadOut()[0].SlottedItem);

    void RecordActions(Owned before, Owned now)
    {
        if (now.Fighters < before.Fighters) actionsDone.Add("sold");
        if (now.Fighters == before.Fighters && now.Levels > before.Levels) actionsDone.Add("raised");
        if (now.Crystals < before.Crystals) actionsDone.Add("opened");
        if (now.Ripening.Length > 0) actionsDone.Add("ripening");
        if (now.Team != before.Team) actionsDone.Add("equipped");
    }

    void CheckServer()
    {
        string account = game.Resolve<IUserProfileStoredCredentials>().StoredUserID!;
        string storedProfile;
        using (var database = Database.Open(TestServer.Shared.Folder)) storedProfile = PlayerProfile.ToContainer(new PlayerProfile(database, account).ReadAll()).ToJSON()!;
        using var server = new TestProfile(storedProfile);
        // The team is sent only once the player has finished choosing, and the server keeps the last hero while none is equipped.
        bool isChoosing = !Navigation.AtRoot;
        if (!Inventory.AnyCharacterEquipped()) server.Inventory.UnequipCharacter(0);
        Assert.True(Lines(server.Inventory).SequenceEqual(Lines(Inventory)), $"{last}:\n- {string.Join("\n- ", Lines(server.Inventory).Except(Lines(Inventory)))}"
            + $"\n+ {string.Join("\n+ ", Lines(Inventory).Except(Lines(server.Inventory)))}");

        IEnumerable<string> Lines(Inventory inventory) => inventory.Describe().Where(line => !isChoosing || !line.StartsWith("team")).Order(StringComparer.Ordinal);
    }

    void CheckScreen()
    {
        if (IsCovered) return;
        foreach (var display in game.Resolve<GameHud>().Object.GetAllInChildren<CurrencyDisplay>())
            Await(() => Inventory.GetCurrency(display.CurrencyType) == display.ShownAmount);
        foreach (var slot in Visible<FillableSlot>())
        {
            if (slot.ReferenceElement is not { } element) continue;
            Assert.True(Inventory.IsExistingInstance(element.InstanceID) && element.InUse, last);
            if (slot.Active && slot.SlotName.IsAlive()) Assert.Equal(element.LocalizedName, slot.SlotName.Text);
        }
        foreach (var page in Visible<InfoPanelAlien>())
            Await(() => Inventory.GetAllAliens().Any(alien => alien.Representation.LocalizedTitle == page.InfoName.Text
                && page.LevelText.Text.Split(' ', '/')[1] == $"{alien.Progress.Level.Current}"));
        foreach (var card in Visible<SelectionButton>())
        {
            Assert.True(Inventory.IsExistingInstance(card.ReferenceElement!.InstanceID), last);
            Assert.True(card.Animator.GetBool("Equipped") == card.ReferenceElement.InUse, last);
        }
    }

    /// <summary>Waits for a condition, because numbers may still be counting and levels still rising on the screen.</summary>
    void Await(Func<bool> condition)
    {
        for (int frame = 0; !condition(); frame++)
        {
            Assert.True(frame < 120, "The screen shows something else after " + last);
            game.Step();
        }
    }

    IEnumerable<T> Visible<T>() where T : Component => ((Component)Navigation.CurrentPanel).Object.GetAllInChildren<T>();

    static IEnumerable<string> Parents(SceneObject child)
    {
        for (var parent = child.Transform.Parent; parent != null; parent = parent.Parent) yield return parent.Object.Name;
    }

    readonly record struct Owned(int Fighters, int Levels, int Crystals, string Team, string Ripening);
}
