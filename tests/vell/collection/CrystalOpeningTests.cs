using Kestra.Vantrel.Util.Promise;
using Vell.App.Debug;
using Vell.Game.Menu;
using Vell.Game.Online;
using Vell.Game.Profile;
using Vell.Game.Services;
using Vell.Server.Testing;

namespace Vell.Tests.Collection;

/// <summary>Opens crystals by touch, for a player on a real server.</summary>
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

    /// <summary>Gives the player a crystal, and waits until the server has confirmed it.</summary>
    /// <param name="aliens">The number of aliens that come with it. They are of the kind that the first crystal holds, and alternate between both forms.</param>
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
    public void Opening_a_crystal_shows_and_adds_two_new_aliens_or_heroes_and_uses_it_up()
    {
        var crystal = Receive("crystal_star");
        int fightersBefore = inventory.GetAllAliens().Count + inventory.GetNumOwnedCharacters();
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
        // Each new alien or hero waits for a tap.
        Until(() =>
        {
            screen.Tap(500, 1000);
            return !crystal.HoldSlotOverride.Current;
        });
        Assert.Null(inventory.GetLoot(crystal.InstanceID));
        Assert.Equal(fightersBefore + 2, inventory.GetAllAliens().Count + inventory.GetNumOwnedCharacters());
        Until(() => ShownGems == inventory.GetCurrency(CurrencyType.PremiumCurrency));
    }

    [Fact]
    public void The_price_of_opening_a_crystal_is_deducted_only_once_from_the_shown_gems()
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
    public void A_ripening_crystal_opens_for_gems_and_stays_in_its_slot_until_its_rewards_were_shown()
    {
        var slot = ShowPlace();
        slot.LinkedSlot!.SetElement(InventoryUI.WrapInLens(Receive("crystal_common", isReady: false)));
        Until(() => !slot.IsEmpty && slot.FunctionArea!.ChildCount > 0);
        var buttons = slot.Object.GetInChildren<FillableSlotFunctionLoot>()!;
        int price = ((SelectableLootWrapper)slot.ReferenceElement!).Price.Current;
        Assert.Equal((false, true), (buttons.openButton.Object.IsActive, buttons.currencyOpenButtonArea.Object.IsActive));

        player.Resolve<Inventory>().SetCurrency(CurrencyType.PremiumCurrency, price - 1);
        TapTwice();
        Assert.False(slot.IsHolding || slot.IsEmpty);

        var gemRequest = player.Resolve<GameProfileRequestFactory>().Create(ProfileModificationReason.Debug);
        gemRequest.AddCurrencyDelta(CurrencyType.PremiumCurrency, price);
        Wait(player.Resolve<ProfileInterface>().SendCustomRequest(gemRequest));
        int gemsBefore = inventory.GetCurrency(CurrencyType.PremiumCurrency);
        TapTwice();
        Until(() => slot.IsEmpty);
        Assert.True(slot.IsHolding && buttons.IsActiveAndEnabled);
        // The crystal may contain a few gems itself.
        Assert.InRange(inventory.GetCurrency(CurrencyType.PremiumCurrency), gemsBefore - price, gemsBefore - 1);
        Until(() => Panel<UnlockPanel>() != null);
        Until(() =>
        {
            screen.Tap(500, 1000);
            return !slot.IsHolding;
        });
        Assert.Equal("CRYSTALS WAKE UP HERE", slot.EmptySlotName!.Text);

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
        var slot = player.Instantiator.Copy<FillableSlot>(node.Object, screen.Canvas.Transform);
        slot.LinkedSlot = player.Resolve<InventoryUI>().GetCrystalLoadOut();
        slot.Active = true;
        return slot;
    }

    [Fact]
    public void With_a_full_collection_a_crystal_opens_only_after_an_alien_has_been_sold()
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
    public void A_duplicate_alien_from_a_crystal_is_kept_or_sold_according_to_the_autosell_option()
    {
        foreach (var (choice, keptCount) in ((AutosellType, int)[])[(AutosellType.NONE, 1), (AutosellType.ONE_STAR, 0)])
        {
            player.Resolve<PersistantPreferenceManager>().EnableAutosellAlien = choice;
            var crystal = Receive("crystal_first", aliens: 2);
            int aliensBefore = inventory.GetAllAliens().Count;
            Assert.True(Wait(crystal.OpenLoot(null)).IsResolved());
            Until(() =>
            {
                screen.Tap(500, 1000);
                return !crystal.HoldSlotOverride.Current;
            });
            Assert.Equal(aliensBefore + keptCount, inventory.GetAllAliens().Count);
        }
    }

    [Fact]
    public void A_crystal_refused_by_the_server_opens_no_panel_and_frees_its_slot_and_the_gem_counter()
    {
        screen.Test.ExpectsErrors = true;
        player.Resolve<InventoryLootBoxCreator>().CreateLootBoxInstance(out var unknownCrystal, "crystal_star", "lootbox-unknown", true, null, 0);
        inventory.AddLoot(unknownCrystal!, isNew: true);
        var crystal = (SelectableLootWrapper)player.Resolve<InventoryUI>().GetWrappedItem("lootbox-unknown")!.Data;
        var opening = crystal.OpenLoot(null);
        var hud = player.Resolve<GameHud>();
        Assert.True(crystal.HoldSlotOverride.Current && hud.IsCurrencyFrozen(CurrencyType.PremiumCurrency));

        Assert.True(Wait(opening).IsRejected());
        screen.Step(60);
        Assert.False(crystal.HoldSlotOverride.Current || hud.IsCurrencyFrozen(CurrencyType.PremiumCurrency));
        Assert.Null(Panel<UnlockPanel>());
        Assert.True(player.Resolve<OnlineSyncPanel>().IsFullyOffscreen);
    }
}
