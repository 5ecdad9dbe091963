/*
 * Opens crystals through the game's services and UI against a test server, then checks the
 * inventory, the slot and the gem counter. The constructor creates a simulated screen, waits for
 * the player's services and adds the HUD and panels in a sub-container; xUnit repeats this for
 * each test, so tests don't share a screen or container. A test typically gets its crystal from
 * ReceiveCrystal, starts the opening by a call or a tap, and steps frames with Until or Wait until
 * the expected state appears. Values that the opening changes, such as the gem balance, have to be
 * read before it starts.
 */
using System.Runtime.CompilerServices;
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
    readonly Container services;
    readonly Inventory inventory;

    public CrystalOpeningTests()
    {
        var sceneServices = screen.Test.Scene.Container;
        sceneServices.Bind<ServerAddress>().ToInstance(TestServer.Shared.Address);
        GalleryServices.Install(sceneServices);
        // Wait can already be used here because field initializers run before the constructor
        // body, so the screen exists. The sub-container adds the UI bindings on top of the
        // player's services.
        services = Wait(sceneServices.Resolve<GalleryPlayer>().GetServices()).Result.CreateSubContainer(static container =>
        {
            container.Bind<GameHud>().ToComponentOfTemplate(GameHud.Template).Single();
            container.Bind<NavOverlay>().ToComponentOfTemplate(NavOverlay.Template).Single();
            container.Install<CollectionInstaller>();
            // The buttons below a crystal.
            container.Bind<FillableSlotFunctionLoot.Factory>().AndInterfaces().Single();
            container.Install<SequencePanelInstaller>();
        });
        inventory = services.Resolve<Inventory>();
    }

    public void Dispose() => screen.Dispose();

    /// <summary>
    /// Reads the number on the HUD, which can lag behind the inventory, so tests often poll it.
    /// Single throws unless exactly one display shows premium currency.
    /// </summary>
    int ShownGems => services.Resolve<GameHud>().Object.GetAllInChildren<CurrencyDisplay>()
        .Single(display => display.CurrencyType == CurrencyType.PremiumCurrency).ShownAmount;

    /// <summary>Gives the player a crystal, and waits until the server has confirmed it.</summary>
    /// <param name="aliens">The number of aliens that come with it. They are the alien that "crystal_first" contains, in each of its two forms.</param>
    SelectableLootWrapper ReceiveCrystal(string baseID, int aliens = 0, bool isReady = true)
    {
        var request = services.Resolve<GameProfileRequestFactory>().Create(ProfileModificationReason.Debug);
        string crystalID = services.Resolve<InventoryLootBoxCreator>().GenerateUniqueLootInstanceID();
        request.AddItem(new ProfileRequestItemAddLootBox(baseID, crystalID, isReady));
        for (int i = 0; i < aliens; i++)
        {
            // The archetype alternates between "0" and "1": two aliens give one of each form,
            // three give "0", "1", "0".
            request.AddItem(new ProfileRequestItemAddAlien(
                "quillix", archetypeID: $"{i % 2}", services.Resolve<InventoryAlienCreator>().GenerateUniqueAlienInstanceID(), tier: 1, level: 1));
        }
        Wait(services.Resolve<ProfileInterface>().SendCustomRequest(request));
        return (SelectableLootWrapper)services.Resolve<InventoryUI>().GetWrappedItem(crystalID)!.Data;
    }

    /// <summary>
    /// Steps frames until the promise is settled, whether resolved or rejected, and returns the
    /// same promise so that the caller can read its result or check the outcome.
    /// </summary>
    T Wait<T>(T promise) where T : IPromise
    {
        Until(() => !promise.IsPending());
        return promise;
    }

    /// <summary>
    /// Checks the condition before each frame, so one that already holds costs no frame. The
    /// compiler fills in the condition's source text, which the failure message quotes. Some
    /// callers tap inside the condition, which then happens once per check.
    /// </summary>
    void Until(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string? text = null)
    {
        for (int frame = 0; !condition(); frame++)
        {
            // 3600 frames are a minute at 60 frames per second.
            Assert.True(frame < 60 * 60, $"Not true within a minute: {text}");
            screen.Step();
        }
    }

    /// <summary>Taps on an empty part of the screen, which continues or speeds up what a panel shows.</summary>
    void TapToContinue() => screen.Tap(500, 1000);

    /// <summary>
    /// Returns null while no such panel is fully active, and also once the panel is complete, so
    /// tests can poll it to learn when a panel is ready for taps.
    /// </summary>
    T? FindOpenPanel<T>() where T : SequencePanel =>
        screen.Test.Scene.Roots.SelectMany(static root => root.GetAllInChildren<T>()).FirstOrDefault(static panel => panel is { IsFullyActive: true, IsComplete: false });

    [Fact]
    public void Opening_a_crystal_shows_and_adds_two_new_aliens_or_heroes_and_uses_it_up()
    {
        var crystal = ReceiveCrystal("crystal_star");
        int fightersBefore = inventory.GetAllAliens().Count + inventory.GetNumOwnedCharacters();
        // Only the first request opens the crystal. Unlike OpenLoot, AttempOpenLoot first makes sure that there is room for the contents.
        crystal.AttempOpenLoot(parentPanel: null);
        crystal.AttempOpenLoot(parentPanel: null);
        // Checked without stepping a frame: the rejection has to be there as soon as the call
        // returns.
        Assert.True(crystal.OpenLoot(basePanel: null).IsRejected());
        Until(() => FindOpenPanel<UnlockPanel>() != null);
        screen.Step(120);
        // The panel shows a ring of eight possible rewards, and the actual ones are among them.
        var pictures = FindOpenPanel<UnlockPanel>()!.Object.GetAllInChildren<FillableSlotAvatarSprite>();
        Assert.True(pictures.Count >= 8);
        Assert.All(pictures, static picture => Assert.True(picture.spriteImage is { Sprite: not null, Color.A: 1 }));
        // The paths of their portraits.
        string[] newcomers =
        [
            .. inventory.GetAllAliens().Where(static alien => alien.ItemInformation.IsNew.Current).Select(static alien => $"{alien.Representation.AlienBase.SimpleWeakAsset}"),
            .. inventory.GetAllCharacters().Where(static hero => hero.ItemInformation.IsNew.Current).Select(static hero => $"{hero.Representation.CharacterBase.SimpleWeakAsset}"),
        ];
        // The rewards are already in the inventory while the ring is still shown. Exactly two also
        // means that nothing the player owned before is marked as new.
        Assert.Equal(2, newcomers.Length);
        Assert.All(newcomers, newcomer => Assert.Contains(pictures, picture => newcomer.EndsWith(picture.spriteImage.Sprite!.Name)));

        // The first tap opens the crystal, the second one speeds this up.
        TapToContinue();
        screen.Step(30);
        TapToContinue();
        // Each new alien or hero waits for a tap. The crystal holds its slot until all have been shown.
        Until(() =>
        {
            TapToContinue();
            return !crystal.HoldSlotOverride.Current;
        });
        Assert.Null(inventory.GetLoot(crystal.InstanceID));
        Assert.Equal(fightersBefore + 2, inventory.GetAllAliens().Count + inventory.GetNumOwnedCharacters());
        Until(() => ShownGems == inventory.GetCurrency(CurrencyType.PremiumCurrency));
    }

    [Fact]
    public void The_price_of_opening_a_crystal_is_deducted_only_once_from_the_shown_gems()
    {
        var crystal = ReceiveCrystal("crystal_common", isReady: false);
        int gems = inventory.GetCurrency(CurrencyType.PremiumCurrency), price = crystal.Price.Current;
        Until(() => ShownGems == gems);
        crystal.AttempOpenLoot(parentPanel: null, new(CurrencyType.PremiumCurrency, price));
        Until(() => inventory.GetLoot(crystal.InstanceID) == null);
        screen.Step();
        // With 100 gems and a price of 30 this expects 70; a price taken off at the tap and again
        // after the server's answer would show 40.
        Assert.Equal(gems - price, ShownGems);
    }

    [Fact]
    public void A_crystal_whose_timer_still_runs_opens_for_gems_and_stays_in_its_slot_until_its_rewards_were_shown()
    {
        var slot = ShowCrystalSlot();
        slot.LinkedSlot!.SetElement(InventoryUI.WrapInLens(ReceiveCrystal("crystal_common", isReady: false)));
        // An element in the slot isn't enough: its function area must be filled too, or the lookup
        // of the buttons below finds nothing.
        Until(() => !slot.IsEmpty && slot.FunctionArea!.ChildCount > 0);
        var buttons = slot.Object.GetInChildren<FillableSlotFunctionLoot>()!;
        int price = ((SelectableLootWrapper)slot.ReferenceElement!).Price.Current;
        Assert.False(buttons.openButton.Object.IsActive);
        Assert.True(buttons.currencyOpenButtonArea.Object.IsActive);

        // With one gem too few, the crystal stays closed.
        services.Resolve<Inventory>().SetCurrency(CurrencyType.PremiumCurrency, price - 1);
        TapAndConfirm();
        Assert.False(slot.IsHolding || slot.IsEmpty);

        var gemRequest = services.Resolve<GameProfileRequestFactory>().Create(ProfileModificationReason.Debug);
        gemRequest.AddCurrencyDelta(CurrencyType.PremiumCurrency, price);
        Wait(services.Resolve<ProfileInterface>().SendCustomRequest(gemRequest));
        int gemsBefore = inventory.GetCurrency(CurrencyType.PremiumCurrency);
        TapAndConfirm();
        Until(() => slot.IsEmpty);
        // The slot still shows the crystal, although the player no longer has it.
        Assert.True(slot.IsHolding && buttons.IsActiveAndEnabled);
        // The crystal may contain a few gems itself.
        Assert.InRange(inventory.GetCurrency(CurrencyType.PremiumCurrency), gemsBefore - price, gemsBefore - 1);
        Until(() => FindOpenPanel<UnlockPanel>() != null);
        // The rewards need a number of taps that the test doesn't know, so the loop ends when the
        // slot is released rather than after a count.
        Until(() =>
        {
            TapToContinue();
            return !slot.IsHolding;
        });
        // The text of an empty slot.
        Assert.Equal("CRYSTALS WAKE UP HERE", slot.EmptySlotName!.Text);

        // Taps twice on the button with the price: the second tap confirms the purchase.
        void TapAndConfirm()
        {
            for (int i = 0; i < 2; i++)
            {
                // The point has to lie on the price button of the slot that ShowCrystalSlot
                // places, so a change to that layout needs a new position here. The pause after it
                // keeps the two taps apart.
                screen.Tap(560, 1780);
                screen.Step(90);
            }
        }
    }

    /// <summary>
    /// Builds a slot from a template node and copies it onto the canvas through the services'
    /// instantiator. The slot is linked to the crystal load-out before it becomes active, and the
    /// localized ID supplies the text that it shows when empty.
    /// </summary>
    FillableSlot ShowCrystalSlot()
    {
        var node = new TemplateNode(new SceneObject("Place", isRect: true), "", screen.World.Resources).Fill();
        node.CrystalSlot();
        node.Add<EmptySlotProvider>(provider => provider.profile = new() { LocalizedID = "panel_selection_empty_crystal" });
        var slot = services.Instantiator.Copy<FillableSlot>(node.Object, screen.Canvas.Transform);
        slot.LinkedSlot = services.Resolve<InventoryUI>().GetCrystalLoadOut();
        slot.Active = true;
        return slot;
    }

    [Fact]
    public void With_a_full_collection_a_crystal_opens_only_after_an_alien_has_been_sold()
    {
        int limit = services.Resolve<GameConstantsScriptable>().CollectionCountLimit;
        // Fills the collection exactly to its limit: with a limit of 200 and 2 aliens owned, 198
        // more come with the crystal.
        var crystal = ReceiveCrystal("crystal_common", aliens: limit - inventory.GetAllAliens().Count);
        int gems = inventory.GetCurrency(CurrencyType.PremiumCurrency);
        // Both ways to refuse are tried on the same crystal, so the later attempts also show that
        // a refusal leaves it openable.
        foreach (var refuse in (Action[])[TapDecline, () => screen.Press(Key.Escape)])
        {
            crystal.AttempOpenLoot(parentPanel: null);
            Until(() => FindOpenPanel<SellItemPanel>() != null);
            refuse();
            screen.Step(60);
            Assert.Equal(gems, ShownGems);
            Assert.False(crystal.HoldSlotOverride.Current);
            Assert.Equal(limit, inventory.GetAllAliens().Count);
        }

        crystal.AttempOpenLoot(parentPanel: null);
        Until(() => FindOpenPanel<SellItemPanel>() != null);
        TapSell();
        screen.Step(60);
        // The second tap confirms the sale.
        TapSell();
        Until(() => crystal.HoldSlotOverride.Current);
        // The sold alien has one star.
        int price = services.Resolve<GameConstantsScriptable>().EconomyScriptable.DismissalTorkPremiumCurrencyPerStarTier;
        Assert.Equal(gems + price, inventory.GetCurrency(CurrencyType.PremiumCurrency));
        // The slot is held but the crystal's contents haven't been added yet, so only the sold
        // alien is missing from the count.
        Assert.Equal(limit - 1, inventory.GetAllAliens().Count);

        void TapDecline() => screen.Tap(560, 1610);
        void TapSell() => screen.Tap(560, 1420);
    }

    [Fact]
    public void A_duplicate_alien_from_a_crystal_is_kept_or_sold_according_to_the_autosell_option()
    {
        // Each pair holds the option and how many duplicates remain: with NONE the count grows by
        // one, with ONE_STAR the alien is sold and the count stays the same.
        foreach (var (choice, keptCount) in ((AutosellType, int)[])[(AutosellType.NONE, 1), (AutosellType.ONE_STAR, 0)])
        {
            services.Resolve<PersistantPreferenceManager>().EnableAutosellAlien = choice;
            // The player then has the crystal's alien in both forms, so the one inside is a duplicate.
            var crystal = ReceiveCrystal("crystal_first", aliens: 2);
            // Counted after the two given aliens have arrived, so that only the crystal's content
            // can change it.
            int aliensBefore = inventory.GetAllAliens().Count;
            Assert.True(Wait(crystal.OpenLoot(basePanel: null)).IsResolved());
            Until(() =>
            {
                TapToContinue();
                return !crystal.HoldSlotOverride.Current;
            });
            Assert.Equal(aliensBefore + keptCount, inventory.GetAllAliens().Count);
        }
    }

    [Fact]
    public void A_crystal_refused_by_the_server_opens_no_panel_and_frees_its_slot_and_the_gem_counter()
    {
        screen.Test.ExpectsErrors = true;
        // The server doesn't know this crystal.
        services.Resolve<InventoryLootBoxCreator>().CreateLootBoxInstance(
            out var unknownCrystal, "crystal_star", "lootbox-unknown", readyToOpen: true, startUnlockDate: null, timerReducedBySeconds: 0);
        inventory.AddLoot(unknownCrystal!, isNew: true);
        var crystal = (SelectableLootWrapper)services.Resolve<InventoryUI>().GetWrappedItem("lootbox-unknown")!.Data;
        var opening = crystal.OpenLoot(basePanel: null);
        var hud = services.Resolve<GameHud>();
        // The call itself sets both, before the server has answered, so they must be checked
        // before Wait steps any frames.
        Assert.True(crystal.HoldSlotOverride.Current && hud.IsCurrencyFrozen(CurrencyType.PremiumCurrency));

        Assert.True(Wait(opening).IsRejected());
        screen.Step(60);
        Assert.False(crystal.HoldSlotOverride.Current || hud.IsCurrencyFrozen(CurrencyType.PremiumCurrency));
        Assert.Null(FindOpenPanel<UnlockPanel>());
        Assert.True(services.Resolve<OnlineSyncPanel>().IsFullyOffscreen);
    }
}
