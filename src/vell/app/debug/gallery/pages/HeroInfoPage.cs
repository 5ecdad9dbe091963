namespace Vell.App.Debug;

/// <summary>A hero who knows one boost, can learn the next, and needs more stars for the last.</summary>
sealed class HeroInfoPage : GalleryPage
{
    public override string Name => "Hero info";

    public override void Build(TemplateNode page) { }

    public override void Opened(SceneObject page)
    {
        var stage = CollectionStage.SetUpPage(page);
        // The only hero couldn't be dismissed, so the player gets two.
        stage.Player.AddHero("isha", tier: 1);
        var vell = stage.Player.AddHero("vell", tier: 2);
        // Level 3 of the first boost. The others stay at 0.
        ((MutableCharacterProgress)vell.Progress).BoostSlots[0].UpdateValue(3);
        var element = stage.Services.Resolve<SelectableCharacterWrapperFactory>().Create(vell);
        stage.Open(back => stage.Services.Resolve<InfoPanelCharacter.Factory>().Create(back, element));
    }

    public override void Interact(SceneObject page)
    {
        var panel = page.Scene!.Find<InfoPanelCharacter>()!;
        panel.ToggleInfo();
    }
}
