/*
 * Puts one button on the page for each entry of a table, and each button opens its offer through
 * the panels of a RewardStage. Opened sets up the stage first, because the actions use it to add
 * the aliens, heroes and crystals that the offers are about.
 */
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Offers that look like reward screens: selling something for lack of room, and videos for a gift, less waiting or a double reward.</summary>
sealed class OffersPage : GalleryPage
{
    /// <summary>
    /// The actions run at each click, not when the table is made, so every click on the first or
    /// second offer adds new items to the stage. The shorter wait is 2 * 60 * 60 = 7200 seconds.
    /// </summary>
    static readonly (string Name, Action<RewardStage> Open)[] offers =
    [
        ("Sell for lack of room", static stage => stage.Panels.RequestSell(cost: null,
            [CreateSale(SellItemPanel.InventoryFullType.ALIEN, stage.AddAlien("clackra", tier: 1).ItemInformation.InstanceID),
                CreateSale(SellItemPanel.InventoryFullType.TORKER, stage.AddHero("nima", tier: 2).ItemInformation.InstanceID)], basePanel: null)),
        ("Video to wait less", static stage => stage.Panels.RewardedVideoSequenceLootTimer(basePanel: null, (SelectableLootWrapper)stage.Services.Resolve<InventoryUI>()
            .GetWrappedItem(stage.AddCrystal("crystal_rare", isReady: false).InstanceID)!.Data, timerDecrement: 2 * 60 * 60)),
        ("Video for a gift", static stage => stage.Panels.RewardedVideoSequenceStandard(
            basePanel: null, stage.Services.Resolve<VellScriptableDatabase>().AllLootBaseList["crystal_star"])),
        ("Video to double a reward", static stage => stage.Panels.RewardedVideoSequenceBattleDoubler(
            basePanel: null, [new(CurrencyType.BasicCurrency, 160), new(CurrencyType.PremiumCurrency, 5)])),
    ];

    public override string Name => "Offers";
    public override float SecondsAfterInteraction => .8f;

    public override void Build(TemplateNode page)
    {
        // The name is the child's name as well as the caption. Opened and Interact find the button
        // by it, so "Video to wait less" has to stay the same in the table and in Interact.
        for (int i = 0; i < offers.Length; i++)
            page.Child(offers[i].Name).At(212, 420 + i * 200, 700, 150).Button(i == 0 ? KitColor.Amber : KitColor.Violet, offers[i].Name, size: 50);
    }

    public override void Opened(SceneObject page)
    {
        var stage = RewardStage.SetUpPage(page);
        foreach (var (name, openOffer) in offers) page.Transform.Find(name)!.Object.Get<Button>()!.OnClick += () => openOffer(stage);
    }

    public override void Interact(SceneObject page) => page.Transform.Find("Video to wait less")!.Object.Get<Button>()!.Click();

    /// <summary>
    /// The id is the instance ID of an item that the stage has just added. The price is 10 of the
    /// premium currency for either kind.
    /// </summary>
    static SellItemPanel.Config CreateSale(SellItemPanel.InventoryFullType type, string id) => new(type, id, new(CurrencyType.PremiumCurrency, 10));
}
