using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>The battle's pause panel and the message modal.</summary>
sealed class PausePage : GalleryPage
{
    public override string Name => "Pause";

    public override void Build(TemplateNode page)
    {
        page.Child("Pause").At(322, 400, 480, 150).Button(KitColor.Violet, "Pause", "kit/icons/pause").OnClick += () => Open(page.Object);
    }

    public override void Poke(SceneObject page) => Open(page);

    static void Open(SceneObject page)
    {
        var panel = page.GetInChildren<PausePanel>() ?? page.Scene!.Container.Instantiator.Copy<PausePanel>(PausePanel.Template, page.Transform);
        panel.OnReturnToMenu += panel.CloseModal;
        panel.OpenModal();
    }
}
