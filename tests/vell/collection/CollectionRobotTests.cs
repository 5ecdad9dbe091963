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

    /// <summary>The only tabs of the menu that the test may open.</summary>
    static readonly string[] tabs = ["Home", "Team"];

    readonly TestGame game = TestGame.InMenu();

    /// <summary>Gives the same taps in each run with the same number of steps.</summary>
    readonly Random random = new(Seed: steps);
    readonly List<RaycastHit> hits = [];
    readonly HashSet<string> actionsDone = [];

    /// <summary>Describes the last tap in messages.</summary>
    string lastTap = "the start";

    public void Dispose() => game.Dispose();

    PanelNavigationController Navigation => game.Resolve<PanelNavigationController>();
    Inventory Inventory => game.Resolve<Inventory>();

    [Fact]
    public void Inventory_screen_and_server_agree_after_every_random_tap_in_the_collection()
    {
        GiveItems();
        Button? button = null;
        var before = ReadInventory();
        for (int step = 0; step < steps; step++)
        {
            WaitUntilTappable();
            CheckServer();
            CheckScreen();
            var now = ReadInventory();
            RecordActions(before, now);
            before = now;
            button = ChooseButton(button);
            lastTap = $"step {step}: {button.Object.Name} of {string.Join(" < ", Parents(button.Object).Take(6))}";
            game.Tap(button);
            // Sometimes taps twice, like an impatient player.
            if (random.Next(5) == 0) game.Tap(button);
        }
        // With so many taps, each of these things happens at least once.
        if (steps >= 1000) Assert.Empty(((string[])["equipped", "opened", "levelled up", "started a timer", "sold"]).Except(actionsDone));
    }

    /// <summary>Gives the player as many items as after weeks of play.</summary>
    void GiveItems()
    {
        var request = game.Resolve<GameProfileRequestFactory>().Create(ProfileModificationReason.Debug);
        var content = game.Resolve<VellScriptableDatabase>();
        foreach (var (alien, i) in content.AllAlienBaseList.Keys.Order(StringComparer.Ordinal).Take(24).Select(static (alien, i) => (alien, i)))
        {
            request.AddItem(new ProfileRequestItemAddAlien(
                alien, archetypeID: "0", game.Resolve<InventoryAlienCreator>().GenerateUniqueAlienInstanceID(), tier: i % 5 + 1, level: i % 4 + 1));
        }
        foreach (string hero in content.AllCharacterBaseList.Keys.Order(StringComparer.Ordinal).Take(6))
            request.AddItem(new ProfileRequestItemAddCharacter(hero, game.Resolve<InventoryCharacterCreator>().GenerateUniqueCharacterInstanceID(), tier: 3, level: 1));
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
    void WaitUntilTappable()
    {
        game.Step(3);
        for (int quietFrames = 0, frame = 0; quietFrames < 10; frame++)
        {
            Assert.True(frame < 1800, "Nothing can be tapped after " + lastTap);
            game.Step();
            bool isQuiet = game.Resolve<OnlineSyncPanel>().IsFullyOffscreen && !game.Resolve<IInputBlockingOverlay>().IsBlocking
                && (IsCovered || Navigation.CurrentPanel.IsFullyActive() && !Navigation.NonInteractive) && GetTappableButtons().Any();
            quietFrames = isQuiet ? quietFrames + 1 : 0;
        }
    }

    /// <summary>Whether a reward, a question or an advertisement covers the collection.</summary>
    bool IsCovered => game.World.Scenes.Find<HouseAdScreen>() != null || game.World.Scenes.Find<SequencePanel>(includeInactive: false) != null;

    /// <summary>Often continues what the last tap began. Otherwise each kind of button is equally likely, however many there are of it.</summary>
    Button ChooseButton(Button? lastButton)
    {
        var buttons = GetTappableButtons().ToList();
        if (random.Next(2) == 0 && lastButton.IsAlive())
        {
            if (lastButton.GetInParents<ConfirmableCurrencyPurchaseButton>() is { IsVisualizingConfirm.Current: true } && buttons.Contains(lastButton))
            {
                // The question ignores taps that come before anybody could have read it.
                game.Step(20);
                return lastButton;
            }
            // After a tap on a card, the main button does something with it, such as equipping it.
            if (lastButton.Object.Get<SelectionButton>() != null && buttons.Find(static button => button.Object.Name == "Main") is { } mainButton) return mainButton;
            // The button "Sell" asks first, and a button inside "Sale" confirms.
            if (lastButton.Object.Name == "Sell" && buttons.Find(static button => button.Transform.Parent!.Name == "Sale") is { } confirmButton) return confirmButton;
        }
        var kinds = buttons.GroupBy(static button => button.Object.Get<SelectionButton>() is { } card ? "card " + card.ReferenceElement!.InUse : button.Object.Name).ToList();
        var kind = kinds[random.Next(kinds.Count)].ToList();
        return kind[random.Next(kind.Count)];
    }

    IEnumerable<Button> GetTappableButtons() => game.World.Scenes.Loaded.SelectMany(static scene => scene.Roots).SelectMany(static root => root.GetAllInChildren<Button>())
        .Where(button => button.IsUsable && BelongsToCollection(button) && IsUncovered(button));

    /// <summary>Whether a button belongs to the collection. Those that lead out of it are left to other tests.</summary>
    bool BelongsToCollection(Button button)
    {
        if (button.GetInParents<GameHud>() != null || button.GetInParents<NavigableHomePanelButton>() != null) return false;
        return button.GetInParents<NavOverlay>() == null
            || Navigation.Tabs.Any(tab => tabs.Contains(tab.AssetName) && button.Transform.IsChildOf(Navigation.NavOverlay.GetTrayButtonTransform(tab)!));
    }

    bool IsUncovered(Button button)
    {
        hits.Clear();
        game.World.Scenes.Find<EventSystem>(includeInactive: false)!.RaycastAll(Robot.PixelOrDefault(button), hits);
        return hits.Count > 0 && hits[0].Object.GetInParents<Selectable>() == button;
    }

    OwnedItems ReadInventory() => new(
        Inventory.GetAllAliens().Count + Inventory.GetNumOwnedCharacters(), Inventory.GetAllAliens().Sum(static alien => alien.Progress.Level.Current),
        Inventory.GetAllLoots().Count, string.Join(' ', Inventory.GetAliensLoadOutInstanceIds()), Inventory.GetLootLoadOut()[0].SlottedItem);

    void RecordActions(OwnedItems before, OwnedItems now)
    {
        if (now.Fighters < before.Fighters) actionsDone.Add("sold");
        if (now.Fighters == before.Fighters && now.Levels > before.Levels) actionsDone.Add("levelled up");
        if (now.Crystals < before.Crystals) actionsDone.Add("opened");
        if (now.CrystalWithTimer.Length > 0) actionsDone.Add("started a timer");
        if (now.Team != before.Team) actionsDone.Add("equipped");
    }

    void CheckServer()
    {
        string account = game.Resolve<IUserProfileStoredCredentials>().StoredUserID!;
        string storedProfile;
        using (var database = Database.Open(TestServer.Shared.Folder)) storedProfile = PlayerProfile.ToContainer(new PlayerProfile(database, account).ReadAll()).ToJSON()!;
        using var savedProfile = new TestProfile(storedProfile);
        // The team is sent only once the player has finished choosing, and the server keeps the last hero while none is equipped.
        bool isChoosing = !Navigation.AtRoot;
        if (!Inventory.AnyCharacterEquipped()) savedProfile.Inventory.UnequipCharacter(0);
        // The message lists what only the server has (-) and what only the game has (+).
        Assert.True(DescribeLines(savedProfile.Inventory).SequenceEqual(DescribeLines(Inventory)),
            $"{lastTap}:\n- {string.Join("\n- ", DescribeLines(savedProfile.Inventory).Except(DescribeLines(Inventory)))}"
            + $"\n+ {string.Join("\n+ ", DescribeLines(Inventory).Except(DescribeLines(savedProfile.Inventory)))}");

        IEnumerable<string> DescribeLines(Inventory inventory) => inventory.Describe().Where(line => !isChoosing || !line.StartsWith("team")).Order(StringComparer.Ordinal);
    }

    void CheckScreen()
    {
        if (IsCovered) return;
        foreach (var display in game.Resolve<GameHud>().Object.GetAllInChildren<CurrencyDisplay>())
            WaitFor(() => Inventory.GetCurrency(display.CurrencyType) == display.ShownAmount);
        foreach (var slot in GetVisible<FillableSlot>())
        {
            if (slot.ReferenceElement is not { } element) continue;
            Assert.True(Inventory.IsExistingInstance(element.InstanceID) && element.InUse, lastTap);
            if (slot.Active && slot.SlotName.IsAlive()) Assert.Equal(element.LocalizedName, slot.SlotName.Text);
        }
        // The text of the level begins like "Level 3".
        foreach (var page in GetVisible<InfoPanelAlien>())
            WaitFor(() => Inventory.GetAllAliens().Any(alien => alien.Representation.LocalizedTitle == page.InfoName.Text
                && page.LevelText.Text.Split(' ', '/')[1] == $"{alien.Progress.Level.Current}"));
        foreach (var card in GetVisible<SelectionButton>())
        {
            Assert.True(Inventory.IsExistingInstance(card.ReferenceElement!.InstanceID), lastTap);
            Assert.True(card.Animator.GetBool("Equipped") == card.ReferenceElement.InUse, lastTap);
        }
    }

    /// <summary>Waits for a condition, because numbers may still be counting and levels still rising on the screen.</summary>
    void WaitFor(Func<bool> condition)
    {
        for (int frame = 0; !condition(); frame++)
        {
            Assert.True(frame < 120, "The screen shows something else after " + lastTap);
            game.Step();
        }
    }

    IEnumerable<T> GetVisible<T>() where T : Component => ((Component)Navigation.CurrentPanel).Object.GetAllInChildren<T>();

    static IEnumerable<string> Parents(SceneObject child)
    {
        for (var parent = child.Transform.Parent; parent != null; parent = parent.Parent) yield return parent.Object.Name;
    }

    /// <param name="Fighters">The number of aliens and heroes.</param>
    /// <param name="Levels">The sum of all aliens' levels.</param>
    /// <param name="Team">The instance IDs of the equipped aliens.</param>
    /// <param name="CrystalWithTimer">The instance ID of the crystal whose timer runs, or an empty string.</param>
    readonly record struct OwnedItems(int Fighters, int Levels, int Crystals, string Team, string CrystalWithTimer);
}
