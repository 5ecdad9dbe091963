using Kestra.Vantrel.Util;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Provides what reward screens need: currencies, tabs, and a player who receives the rewards. It is destroyed with its page.</summary>
sealed class RewardStage : Component
{
    SceneObject servicesRoot = null!;
    int createdItems;

    public Container Services { get; private set; } = null!;
    public SequencePanelService Panels => Services.Resolve<SequencePanelService>();

    /// <summary>Shows the player's currencies in place of the page's title.</summary>
    /// <param name="player">Services of the player who receives the rewards, or null for the gallery's own player.</param>
    public static RewardStage SetUpPage(SceneObject page, Container? player = null)
    {
        page.Transform.Find("Title")!.Object.SetActive(false);
        // Moves the back button below the currencies.
        ((UIRect)page.Transform.Find("Back")!).AnchoredPosition -= new Vector2(0, 160);
        return SetUp(page, player);
    }

    /// <summary>Like <see cref="SetUpPage"/>, but leaves the title and the back button as they are.</summary>
    public static RewardStage SetUp(SceneObject page, Container? player = null)
    {
        var rewardStage = page.Add<RewardStage>();
        rewardStage.servicesRoot = page.Scene!.Create("Rewards");
        rewardStage.Services = (player ?? page.Scene.Container).CreateSubContainer(Install, rewardStage.servicesRoot.Transform);
        var hud = rewardStage.Services.Resolve<GameHud>();
        // Clears the buttons' callbacks: they would open the shop, which is in another scene.
        foreach (var button in hud.Object.GetAllInChildren<Button>()) button.Calls = new();
        return rewardStage;
    }

    public CollectedRewards CreateEmptyRewards() => Services.Resolve<CollectedRewards.Factory>().Create([]);

    public MutableInventoryAlienInstance AddAlien(string id, int tier, bool addsToInventory = true)
    {
        Services.Resolve<InventoryAlienCreator>().TryCreateAlienInstance(out var alien, id, archetypeID: "0", $"alien-gallery{createdItems++}", tier, level: 1, xp: 0);
        if (addsToInventory) Services.Resolve<Inventory>().AddAlien(alien!, isNew: true);
        return alien!;
    }

    public IInventoryCharacterInstance AddHero(string id, int tier)
    {
        Services.Resolve<InventoryCharacterCreator>()
            .TryCreateCharacterInstance(out var hero, id, $"character-gallery{createdItems++}", tier, level: 1, xp: 0, boostLevels: null, energy: null);
        Services.Resolve<Inventory>().AddCharacter(hero!, isNew: true);
        return hero!;
    }

    public ILootInstance AddCrystal(string id, bool isReady = true)
    {
        Services.Resolve<InventoryLootBoxCreator>().CreateLootBoxInstance(
            out var crystal, id, $"lootbox-gallery{createdItems++}", isReady, startUnlockDate: null, timerReducedBySeconds: 0);
        Services.Resolve<Inventory>().AddLoot(crystal!, isNew: true);
        return crystal!;
    }

    public Currency Earn(CurrencyType type, int amount)
    {
        var inventory = Services.Resolve<Inventory>();
        inventory.SetCurrency(type, inventory.GetCurrency(type) + amount);
        return new(type, amount);
    }

    protected override void Destroyed()
    {
        foreach (var root in Object.Scene!.Roots.ToArray())
            if (root == servicesRoot || root.Get<SequencePanel>() != null) root.Destroy();
        Services.Dispose();
    }

    internal static void Install(Container container)
    {
        container.Bind<PoolingService>().ToNewComponentOnNewObject().Single();
        container.Bind<GameHud>().ToComponentOfTemplate(GameHud.Template).Single();
        container.Bind<NavOverlay>().ToComponentOfTemplate(NavOverlay.Template).Single();
        container.Install<CollectionInstaller>();
        container.Install<SequencePanelInstaller>();
    }
}
