using Kestra.Vantrel.Util.Promise;
using Vell.App.Debug;
using Vell.Game.Menu;
using Vell.Game.Online;
using Vell.Game.Profile;
using Vell.Game.Services;
using Vell.Server.Testing;

namespace Vell.Tests.Collection;

/// <summary>A player with a real server opens crystals with their finger.</summary>
public sealed class CrystalOpeningTests : IDisposable
{
    readonly TestScreen screen = new(new MatchGameTouchInputModule());
    readonly Container player;
    readonly Inventory inventory;

    public CrystalOpeningTests()
    {
        var services = screen.Test.Scene.Container;
        services.Bind<ServerAddress>().ToInstance(TestServer.Shared.Address);
        GalleryServices.Install(services);
        player = Wait(services.Resolve<GalleryPlayer>().GetServices()).Result.CreateSubContainer(static container =>
        {
            container.Bind<GameHud>().ToComponentOfTemplate(GameHud.Template).Single();
            container.Bind<NavOverlay>().ToComponentOfTemplate(NavOverlay.Template).Single();
            container.Install<CollectionInstaller>();
            container.Bind<FillableSlotFunctionLoot.Factory>().AndInterfaces().Single();
            container.Install<SequencePanelInstaller>();
        });
        inventory = player.Resolve<Inventory>();
    }

    public void Dispose() => screen.Dispose();

    int ShownGems => player.Resolve<GameHud>().Object.GetAllInChildren<CurrencyDisplay>()
        .Single(display => display.CurrencyType == CurrencyType.PremiumCurrency).ShownAmount;

    /// <summary>Brings a crystal that is ready.</summary>
    /// <param name="aliens">So many come with it, of the kind that the first crystal holds, in both forms by turns.</param>
    SelectableLootWrapper Receive(string id, int aliens = 0, bool isReady = true)
    {
        var request = player.Resolve<GameProfileRequestFactory>().Create(ProfileModificationReason.Debug);
        string crystal = player.Resolve<InventoryLootBoxCreator>().GenerateUniqueLootInstanceID();
        request.AddItem(new ProfileRequestItemAddLootBox(id, crystal, isReady));
        for (int i = 0; i < aliens; i++)
            request.AddItem(new ProfileRequestItemAddAlien("quillix", $"{i % 2}", player.Resolve<InventoryAlienCreator>().GenerateUniqueAlienInstanceID(), 1, 1));
        Wait(player.Resolve<ProfileInterface>().SendCustomRequest(request));
        return (SelectableLootWrapper)player.Resolve<InventoryUI>().GetWrappedItem(crystal)!.Data;
    }

    T Wait<T>(T promise) where T : IPromise
    {
        Until(() => !promise.IsPending());
        return promise;
    }

    void Until(Func<bool> condition)
    {
        for (int frame = 0; !condition(); frame++)
        {
            Assert.True(frame < 60 * 60, "This never happens");
            screen.Step();
        }
    }

    T? Panel<T>() where T : SequencePanel =>
        screen.Test.Scene.Roots.SelectMany(static root => root.GetAllInChildren<T>()).FirstOrDefault(static panel => panel is { IsFullyActive: true, IsComplete: false });

    [Fact]
    public void A_tap_opens_a_crystal_and_somebody_joins_the_team()
    {
        var crystal = Receive("crystal_star");
        int before = inventory.GetAllAliens().Count + inventory.GetNumOwnedCharacters();
        crystal.AttempOpenLoot(null);
        crystal.AttempOpenLoot(null);
        Assert.True(crystal.OpenLoot(null).IsRejected());
        Until(() => Panel<UnlockPanel>() != null);
        screen.Step(120);
        var pictures = Panel<UnlockPanel>()!.Object.GetAllInChildren<FillableSlotAvatarSprite>();
        Assert.True(pictures.Count >= 8);
        Assert.All(pictures, static picture => Assert.Equal((true, 1f), (picture.spriteImage.Sprite != null, picture.spriteImage.Color.A)));
        string[] newcomers =
        [
            .. inventory.GetAllAliens().Where(static alien => alien.ItemInformation.IsNew.Current).Select(static alien => $"{alien.Representation.AlienBase.SimpleWeakAsset}"),
            .. inventory.GetAllCharacters().Where(static hero => hero.ItemInformation.IsNew.Current).Select(static hero => $"{hero.Representation.CharacterBase.SimpleWeakAsset}"),
        ];
        Assert.Equal(2, newcomers.Length);
        Assert.All(newcomers, newcomer => Assert.Contains(pictures, picture => newcomer.EndsWith(picture.spriteImage.Sprite!.Name)));

        screen.Tap(500, 1000);
        screen.Step(30);
        screen.Tap(500, 1000);
        // Each newcomer waits to be looked at.
        Until(() =>
        {
            screen.Tap(500, 1000);
            return !crystal.HoldSlotOverride.Current;
        });
        Assert.Null(inventory.GetLoot(crystal.InstanceID));
        Assert.Equal(before + 2, inventory.GetAllAliens().Count + inventory.GetNumOwnedCharacters());
        Until(() => ShownGems == inventory.GetCurrency(CurrencyType.PremiumCurrency));
    }

    [Fact]
    public void What_is_paid_for_a_crystal_leaves_the_total_once()
    {
        var crystal = Receive("crystal_common", isReady: false);
        int gems = inventory.GetCurrency(CurrencyType.PremiumCurrency), price = crystal.Price.Current;
        Until(() => ShownGems == gems);
        crystal.AttempOpenLoot(null, new(CurrencyType.PremiumCurrency, price));
        Until(() => inventory.GetLoot(crystal.InstanceID) == null);
        screen.Step();
        Assert.Equal(gems - price, ShownGems);
    }

    [Fact]
    public void A_ripening_crystal_opens_for_gems_and_its_place_shows_it_to_the_end()
    {
        var place = ShowPlace();
        place.LinkedSlot!.SetElement(InventoryUI.WrapInLens(Receive("crystal_common", isReady: false)));
        Until(() => !place.IsEmpty && place.FunctionArea!.ChildCount > 0);
        var buttons = place.Object.GetInChildren<FillableSlotFunctionLoot>()!;
        int price = ((SelectableLootWrapper)place.ReferenceElement!).Price.Current;
        Assert.Equal((false, true), (buttons.openButton.Object.IsActive, buttons.currencyOpenButtonArea.Object.IsActive));

        player.Resolve<Inventory>().SetCurrency(CurrencyType.PremiumCurrency, price - 1);
        TapTwice();
        Assert.False(place.IsHolding || place.IsEmpty);

        var gems = player.Resolve<GameProfileRequestFactory>().Create(ProfileModificationReason.Debug);
        gems.AddCurrencyDelta(CurrencyType.PremiumCurrency, price);
        Wait(player.Resolve<ProfileInterface>().SendCustomRequest(gems));
        int before = inventory.GetCurrency(CurrencyType.PremiumCurrency);
        TapTwice();
        Until(() => place.IsEmpty);
        Assert.True(place.IsHolding && buttons.IsActiveAndEnabled);
        // It may hold a few gems itself.
        Assert.InRange(inventory.GetCurrency(CurrencyType.PremiumCurrency), before - price, before - 1);
        Until(() => Panel<UnlockPanel>() != null);
        Until(() =>
        {
            screen.Tap(500, 1000);
            return !place.IsHolding;
        });
        Assert.Equal("CRYSTALS WAKE UP HERE", place.EmptySlotName!.Text);

        void TapTwice()
        {
            for (int i = 0; i < 2; i++)
            {
                screen.Tap(560, 1780);
                screen.Step(90);
            }
        }
    }

    FillableSlot ShowPlace()
    {
        var node = new TemplateNode(new SceneObject("Place", isRect: true), "", screen.World.Resources).Fill();
        node.CrystalSlot();
        node.Add<EmptySlotProvider>(provider => provider.profile = new() { LocalizedID = "panel_selection_empty_crystal" });
        var place = player.Instantiator.Copy<FillableSlot>(node.Object, screen.Canvas.Transform);
        place.LinkedSlot = player.Resolve<InventoryUI>().GetCrystalLoadOut();
        place.Active = true;
        return place;
    }

    [Fact]
    public void A_full_collection_makes_room_first_or_the_crystal_stays_closed()
    {
        var crystal = Receive("crystal_common", aliens: 200 - inventory.GetAllAliens().Count);
        int gems = inventory.GetCurrency(CurrencyType.PremiumCurrency);
        foreach (var refuse in (Action[])[() => screen.Tap(560, 1610), () => screen.Press(Key.Escape)])
        {
            crystal.AttempOpenLoot(null);
            Until(() => Panel<SellItemPanel>() != null);
            refuse();
            screen.Step(60);
            Assert.Equal((gems, false, 200), (ShownGems, crystal.HoldSlotOverride.Current, inventory.GetAllAliens().Count));
        }

        crystal.AttempOpenLoot(null);
        Until(() => Panel<SellItemPanel>() != null);
        screen.Tap(560, 1420);
        screen.Step(60);
        screen.Tap(560, 1420);
        Until(() => crystal.HoldSlotOverride.Current);
        int price = player.Resolve<GameConstantsScriptable>().EconomyScriptable.DismissalTorkPremiumCurrencyPerStarTier;
        Assert.Equal((gems + price, 199), (inventory.GetCurrency(CurrencyType.PremiumCurrency), inventory.GetAllAliens().Count));
    }

    [Fact]
    public void Crystals_open_one_after_the_other_and_copies_are_sold_if_the_player_wants_it()
    {
        foreach (var (choice, kept) in ((AutosellType, int)[])[(AutosellType.NONE, 1), (AutosellType.ONE_STAR, 0)])
        {
            player.Resolve<PersistantPreferenceManager>().EnableAutosellAlien = choice;
            var crystal = Receive("crystal_first", aliens: 2);
            int before = inventory.GetAllAliens().Count;
            Assert.True(Wait(crystal.OpenLoot(null)).IsResolved());
            Until(() =>
            {
                screen.Tap(500, 1000);
                return !crystal.HoldSlotOverride.Current;
            });
            Assert.Equal(before + kept, inventory.GetAllAliens().Count);
        }
    }

    [Fact]
    public void A_crystal_that_the_server_refuses_shows_nothing_and_lets_go_of_purse_and_screen()
    {
        screen.Test.ExpectsErrors = true;
        player.Resolve<InventoryLootBoxCreator>().CreateLootBoxInstance(out var unknown, "crystal_star", "lootbox-unknown", true, null, 0);
        inventory.AddLoot(unknown!, isNew: true);
        var crystal = (SelectableLootWrapper)player.Resolve<InventoryUI>().GetWrappedItem("lootbox-unknown")!.Data;
        var opened = crystal.OpenLoot(null);
        var hud = player.Resolve<GameHud>();
        Assert.True(crystal.HoldSlotOverride.Current && hud.IsCurrencyFrozen(CurrencyType.PremiumCurrency));

        Assert.True(Wait(opened).IsRejected());
        screen.Step(60);
        Assert.False(crystal.HoldSlotOverride.Current || hud.IsCurrencyFrozen(CurrencyType.PremiumCurrency));
        Assert.Null(Panel<UnlockPanel>());
        Assert.True(player.Resolve<OnlineSyncPanel>().IsFullyOffscreen);
    }
}
