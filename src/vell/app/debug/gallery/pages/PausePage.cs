/*
 * Offers three buttons that open modal windows above the page. Build only creates the buttons;
 * Opened needs the scene's container to create the windows and then attaches the handlers by node
 * name. The pause and waiting panels are copied once and reused, while a message is created anew
 * per click.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Windows that open over everything else: the battle's pause panel, a message, and the panel that waits for the server.</summary>
sealed class PausePage : GalleryPage
{
    public override string Name => "Pause and messages";

    public override void Build(TemplateNode page)
    {
        page.Child("Pause").At(262, 800, 600, 150).Button(KitColor.Violet, "Pause", "kit/icons/pause");
        page.Child("Message").At(262, 1020, 600, 150).Button(KitColor.Violet, "Message", "kit/icons/info");
        page.Child("Wait").At(262, 1240, 600, 150).Button(KitColor.Violet, "Wait for server", "kit/icons/sync");
    }

    public override void Opened(SceneObject page)
    {
        var instantiator = page.Scene!.Container.Instantiator;
        var pause = instantiator.Copy<PausePanel>(PausePanel.Template, page.Transform);
        // There is no battle to leave here, so returning to the menu just closes the panel.
        pause.OnReturnToMenu += pause.CloseModal;
        OnClicked("Pause", pause.OpenModal);
        OnClicked("Message", () => instantiator.Create<MessageModal.Factory>().Create("Your aliens found a shortcut. It was longer."));
        var syncPanel = instantiator.Copy<OnlineSyncPanel>(OnlineSyncPanel.Template, page.Transform);
        OnClicked("Wait", () =>
        {
            // Every click needs a fresh promise, since a settled one can't be waited for again. No
            // server is asked: the panel gets the promise first, then the routine with its timeout
            // of 2 seconds drives it.
            var request = new Deferred();
            syncPanel.RequestPanelForPromise(request);
            syncPanel.StartRoutine(request.Timeout(2));
        });

        void OnClicked(string name, Action onClick) => page.Transform.Find(name)!.Object.Get<Button>()!.OnClick += onClick;
    }

    public override void Interact(SceneObject page) => page.Transform.Find("Pause")!.Object.Get<Button>()!.Click();
}
