using Kestra.Vantrel.Util;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>What reward screens need around them: purse, tabs, and a player who receives. It goes with the page that it was set up for.</summary>
sealed class RewardStage : Component
{
    SceneObject stage = null!;
    int received;

    public Container Services { get; private set; } = null!;
    public SequencePanelService Panels => Services.Resolve<SequencePanelService>();

    /// <summary>The purse takes the place of the page's title.</summary>
    /// <param name="player">Whose rewards they are; null: the gallery's own visitor's.</param>
    public static RewardStage SetUpPage(SceneObject page, Container? player = null)
    {
        page.Transform.Find("Title")!.Object.SetActive(false);
        ((UIRect)page.Transform.Find("Back")!).AnchoredPosition -= new Vector2(0, 160);
        return SetUp(page, player);
    }

    public static RewardStage SetUp(SceneObject page, Container? player = null)
    {
        var made = page.Add<RewardStage>();
        made.stage = page.Scene!.Create("Rewards");
        made.Services = (player ?? page.Scene.Container).CreateSubContainer(Install, made.stage.Transform);
        var hud = made.Services.Resolve<GameHud>();
        // The shop is in another scene.
        foreach (var button in hud.Object.GetAllInChildren<Button>()) button.Calls = new();
        return made;
    }

    public CollectedRewards CreateEmptyRewards() => Services.Resolve<CollectedRewards.Factory>().Create([]);

    public MutableInventoryAlienInstance Alien(string id, int tier, bool keeps = true)
    {
        Services.Resolve<InventoryAlienCreator>().TryCreateAlienInstance(out var alien, id, "0", $"alien-gallery{received++}", tier, level: 1, xp: 0);
        if (keeps) Services.Resolve<Inventory>().AddAlien(alien!, isNew: true);
        return alien!;
    }

    public IInventoryCharacterInstance Hero(string id, int tier)
    {
        Services.Resolve<InventoryCharacterCreator>()
            .TryCreateCharacterInstance(out var hero, id, $"character-gallery{received++}", tier, level: 1, xp: 0, null, null);
        Services.Resolve<Inventory>().AddCharacter(hero!, isNew: true);
        return hero!;
    }

    public ILootInstance Crystal(string id, bool isReady = true)
    {
        Services.Resolve<InventoryLootBoxCreator>().CreateLootBoxInstance(out var crystal, id, $"lootbox-gallery{received++}", isReady, null, 0);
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
            if (root == stage || root.Get<SequencePanel>() != null) root.Destroy();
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
