namespace Vell.App.Debug;

/// <summary>The aliens that can be chosen for a place of the team, and the bar with the actions for the selected one.</summary>
sealed class SelectionPage : GalleryPage
{
    public override string Name => "Selection";
    public override float SecondsAfterInteraction => .8f;

    public override void Build(TemplateNode page) { }

    public override void Opened(SceneObject page)
    {
        var fixture = CollectionFixture.SetUpPage(page);
        new CollectionFiller(fixture.Services).AddAliens(count: 37);
        fixture.Open(back => CollectionFixture.OpenAlienSelection(fixture.Services, back));
    }

    public override void Interact(SceneObject page) =>
        page.Scene!.Find<SelectionPanel>()!.Object.GetAllInChildren<SelectionButton>()[5].Button.Click();
}
