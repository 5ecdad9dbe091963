/*
 * Opens the info panel of a newly added alien on top of a collection fixture, and levels the alien
 * up as the page's interaction.
 */
namespace Vell.App.Debug;

/// <summary>An alien with enough experience for its next level.</summary>
sealed class AlienInfoPage : GalleryPage
{
    public override string Name => "Alien info";
    public override float SecondsAfterInteraction => .8f;

    public override void Build(TemplateNode page) { }

    public override void Opened(SceneObject page)
    {
        var fixture = CollectionFixture.SetUpPage(page);
        fixture.Player.Earn(CurrencyType.BasicCurrency, 12480);
        fixture.Player.Earn(CurrencyType.PremiumCurrency, 356);
        var vespra = fixture.Player.AddAlien("vespra", tier: 2);
        // AddAlien creates the alien with 0 experience, so it is raised here, by instance ID,
        // before the panel opens.
        fixture.Services.Resolve<Inventory>().SetAlienXP(vespra.ItemInformation.InstanceID, 100);
        var element = fixture.Services.Resolve<SelectableAlienWrapperFactory>().Create(vespra);
        fixture.Open(back => fixture.Services.Resolve<InfoPanelAlien.Factory>().Create(back, element));
    }

    /// <summary>
    /// Searches the whole scene, as Opened keeps no reference to the panel. Opened has to run
    /// first.
    /// </summary>
    public override void Interact(SceneObject page) =>
        page.Scene!.Find<InfoPanelAlien>()!.LevelUpButtonArea.Object.GetInChildren<Button>()!.Click();
}
