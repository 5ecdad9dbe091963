namespace Vell.App.Debug;

/// <summary>A hero who knows one boost, can learn the next, and needs more stars for the last.</summary>
sealed class HeroInfoPage : GalleryPage
{
    public override string Name => "Hero info";

    public override void Build(TemplateNode page) { }

    public override void Opened(SceneObject page)
    {
        var fixture = CollectionFixture.SetUpPage(page);
        // The only hero couldn't be dismissed, so the player gets two.
        fixture.Player.AddHero("isha", tier: 1);
        var vell = fixture.Player.AddHero("vell", tier: 2);
        // Level 3 of the first boost. The others stay at 0.
        ((MutableCharacterProgress)vell.Progress).BoostSlots[0].UpdateValue(3);
        var element = fixture.Services.Resolve<SelectableCharacterWrapperFactory>().Create(vell);
        fixture.Open(back => fixture.Services.Resolve<InfoPanelCharacter.Factory>().Create(back, element));
    }

    public override void Interact(SceneObject page)
    {
        var panel = page.Scene!.Find<InfoPanelCharacter>()!;
        panel.ToggleInfo();
    }
}
