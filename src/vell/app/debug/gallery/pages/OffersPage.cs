using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Offers that look like reward screens: selling something for lack of room, and videos for a gift, less waiting or a double reward.</summary>
sealed class OffersPage : GalleryPage
{
    static readonly (string Name, Action<RewardStage> Ask)[] questions =
    [
        ("Sale", static stage => stage.Panels.RequestSell(null,
            [Sale(SellItemPanel.InventoryFullType.ALIEN, stage.AddAlien("clackra", 1).ItemInformation.InstanceID),
                Sale(SellItemPanel.InventoryFullType.TORKER, stage.AddHero("nima", 2).ItemInformation.InstanceID)], null)),
        ("Sooner", static stage => stage.Panels.RewardedVideoSequenceLootTimer(null, (SelectableLootWrapper)stage.Services.Resolve<InventoryUI>()
            .GetWrappedItem(stage.AddCrystal("crystal_rare", isReady: false).InstanceID)!.Data, 7200)),
        ("Gift", static stage => stage.Panels.RewardedVideoSequenceStandard(
            null, stage.Services.Resolve<VellScriptableDatabase>().AllLootBaseList["crystal_star"])),
        ("Double", static stage => stage.Panels.RewardedVideoSequenceBattleDoubler(
            null, [new(CurrencyType.BasicCurrency, 160), new(CurrencyType.PremiumCurrency, 5)])),
    ];

    public override string Name => "Offers";
    public override float PokeTime => .8f;

    public override void Build(TemplateNode page)
    {
        for (int i = 0; i < questions.Length; i++)
            page.Child(questions[i].Name).At(212, 420 + i * 200, 700, 150).Button(i == 0 ? KitColor.Amber : KitColor.Violet, questions[i].Name, size: 50);
    }

    public override void Opened(SceneObject page)
    {
        var stage = RewardStage.SetUpPage(page);
        foreach (var (name, openOffer) in questions) page.Transform.Find(name)!.Object.Get<Button>()!.OnClick += () => openOffer(stage);
    }

    public override void Interact(SceneObject page) => page.Transform.Find("Sooner")!.Object.Get<Button>()!.Click();

    static SellItemPanel.Config Sale(SellItemPanel.InventoryFullType type, string id) => new(type, id, new(CurrencyType.PremiumCurrency, 10));
}
