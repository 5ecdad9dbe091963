namespace Vell.App.Debug;

/// <summary>An alien with enough experience for its next level.</summary>
sealed class AlienInfoPage : GalleryPage
{
    public override string Name => "Alien info";
    public override float SecondsAfterInteraction => .8f;

    public override void Build(TemplateNode page) { }

    public override void Opened(SceneObject page)
    {
        var stage = CollectionStage.SetUpPage(page);
        stage.Player.Earn(CurrencyType.BasicCurrency, 12480);
        stage.Player.Earn(CurrencyType.PremiumCurrency, 356);
        var vespra = stage.Player.AddAlien("vespra", tier: 2);
        stage.Services.Resolve<Inventory>().SetAlienXP(vespra.ItemInformation.InstanceID, 100);
        var element = stage.Services.Resolve<SelectableAlienWrapperFactory>().Create(vespra);
        stage.Open(back => stage.Services.Resolve<InfoPanelAlien.Factory>().Create(back, element));
    }

    public override void Interact(SceneObject page) =>
        page.Scene!.Find<InfoPanelAlien>()!.LevelUpButtonArea.Object.GetInChildren<Button>()!.Click();
}
