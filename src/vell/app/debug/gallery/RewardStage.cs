using Kestra.Vantrel.Util;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>What reward screens need around them: purse, tabs, and a player who receives. It goes with the page that it was set up for.</summary>
sealed class RewardStage : Component
{
    SceneObject stage = null!;
    Container services = null!;
    int received;

    public SequencePanelService Panels => services.Resolve<SequencePanelService>();

    public static RewardStage SetUp(SceneObject page)
    {
        var made = page.Add<RewardStage>();
        made.stage = page.Scene!.Create("Rewards");
        made.services = page.Scene.Container.CreateSubContainer(Install, made.stage.Transform);
        made.services.Resolve<GameHud>();
        // The shop is in another scene.
        foreach (var button in made.services.Resolve<GameHud>().Object.GetAllInChildren<Button>()) button.Calls = new();
        page.Transform.Find("Title")!.Object.SetActive(false);
        ((UIRect)page.Transform.Find("Back")!).AnchoredPosition -= new Vector2(0, 160);
        return made;
    }

    public CollectedRewards Nothing() => services.Resolve<CollectedRewards.Factory>().Create([]);

    public MutableInventoryAlienInstance Alien(string id, int tier, bool keeps = true)
    {
        services.Resolve<InventoryAlienCreator>().TryCreateAlienInstance(out var alien, id, "0", $"alien-gallery{received++}", tier, level: 1, xp: 0);
        if (keeps) services.Resolve<Inventory>().AddAlien(alien!, isNew: true);
        return alien!;
    }

    public IInventoryCharacterInstance Hero(string id, int tier)
    {
        services.Resolve<InventoryCharacterCreator>()
            .TryCreateCharacterInstance(out var hero, id, $"character-gallery{received++}", tier, level: 1, xp: 0, null, null);
        services.Resolve<Inventory>().AddCharacter(hero!, isNew: true);
        return hero!;
    }

    public ILootInstance Crystal(string id)
    {
        services.Resolve<InventoryLootBoxCreator>().CreateLootBoxInstance(out var crystal, id, $"lootbox-gallery{received++}", true, null, 0);
        services.Resolve<Inventory>().AddLoot(crystal!, isNew: true);
        return crystal!;
    }

    public Currency Earn(CurrencyType type, int amount)
    {
        var inventory = services.Resolve<Inventory>();
        inventory.SetCurrency(type, inventory.GetCurrency(type) + amount);
        return new(type, amount);
    }

    protected override void Destroyed()
    {
        foreach (var root in Object.Scene!.Roots.ToArray())
            if (root == stage || root.Get<SequencePanel>() != null) root.Destroy();
    }

    static void Install(Container container)
    {
        container.Bind<PoolingService>().ToNewComponentOnNewObject().Single();
        container.Bind<GameHud>().ToComponentOfTemplate(GameHud.Template).Single();
        container.Bind<NavOverlay>().ToComponentOfTemplate(NavOverlay.Template).Single();
        container.Install<SequencePanelInstaller>();
    }
}
