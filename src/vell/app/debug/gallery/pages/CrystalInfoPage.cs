namespace Vell.App.Debug;

/// <summary>The panel that shows what may be in a rare crystal.</summary>
sealed class CrystalInfoPage : GalleryPage
{
    public override string Name => "Crystal info";
    public override float SecondsAfterInteraction => 2;

    public override void Build(TemplateNode page) { }

    public override void Opened(SceneObject page)
    {
        var fixture = CollectionFixture.SetUpPage(page);
        var crystal = fixture.Services.Resolve<VellScriptableDatabase>().AllLootBaseList["crystal_rare"];
        fixture.Open(back => fixture.Services.Resolve<InfoPanelLoot.Factory>().Create(back, crystal));
    }

    /// <summary>Does nothing, but lets the tour take a second picture: the first rewards only need time to appear.</summary>
    public override void Interact(SceneObject page) { }
}
