namespace Vell.App.Debug;

/// <summary>The aliens that can be chosen for a place of the team, and the bar with the actions for the selected one.</summary>
sealed class SelectionPage : GalleryPage
{
    public override string Name => "Selection";
    public override float SecondsAfterInteraction => .8f;

    public override void Build(TemplateNode page) { }

    public override void Opened(SceneObject page)
    {
        var stage = CollectionStage.SetUpPage(page);
        new CollectionFiller(stage.Services).AddAliens(count: 37);
        stage.Open(back => CollectionStage.OpenAlienSelection(stage.Services, back));
    }

    public override void Interact(SceneObject page) =>
        page.Scene!.Find<SelectionPanel>()!.Object.GetAllInChildren<SelectionButton>()[5].Button.Click();
}
