/*
 * Makes one gallery page for each window about the server or the account, all from the same class.
 * Each entry in All supplies a name and a function that creates its window from a container.
 * Opened calls that function at once and again for each click on "Open", each time with a new
 * sub-container, and gives the window's object to a PageWindow.
 */
using Kestra.Vantrel.IAP;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Localization;
using Vell.Framework.Online;
using Vell.Game.Menu;
using Vell.Game.Online;
using Vell.Game.Profile;
using Vell.Game.Shop;

namespace Vell.App.Debug;

/// <summary>One of the windows about the server and the player's account, shown over everything else.</summary>
sealed class OnlinePage(string name, Func<Container, MenuModal> create) : GalleryPage
{
    /// <summary>
    /// Nothing is created here except the pages: the functions run only in Opened. They are static
    /// and capture nothing, so all they need has to come from the container they receive.
    /// "Question" can be cancelled and has a banner, while "Notice" leaves those settings out.
    /// </summary>
    public static GalleryPage[] All { get; } =
    [
        new OnlinePage("Question", static services => services.Instantiator.Create<OnlineGameModal.Factory>().Create(new()
        {
            title = "No connection", message = "The stars do not answer.",
            secondaryMessage = "Check your connection, then try again. Nothing you won is lost.",
            confirm = "Try again", cancel = "Later", canCancel = true, showBanner = true,
        })),
        new OnlinePage("Notice", static services => services.Instantiator.Create<OnlineGameModal.Factory>().Create(new()
        {
            title = "We do not know you (yet)", message = "No game here opens with this ID and password.",
            secondaryMessage = "Please check both and try again.", confirm = "Try again",
        })),
        new OnlinePage("Retry", static services => services.Instantiator.Create<OnlineRetryModal.Factory>().Create(
            services.Resolve<StatusCodeHelper>().GetLocalizedString((int)SystemStatusCode.TransmissionFailure_RequestTimedOut) + "\n\n"
                + services.Resolve<LocalizationHelper>().GetLocalizedString(StatusCodeHelper.LocKeyPromptRetry, StatusCodeHelper.LocCategory),
            actionOnDismissal: static _ => { })),
        new OnlinePage("Failure", static services => services.Instantiator.Create<OnlineSyncErrorModal.Factory>()
            .Create(services.Resolve<StatusCodeHelper>().GetLocalizedString((int)SystemStatusCode.SessionFailure_Unknown), actionOnDismissal: null)),
        new OnlinePage("Update", static services =>
        {
            // This window needs a second step after its creation, ShowStore, so the function has a
            // body and returns the modal itself. "Required update" uses the same factory with
            // another state and without that step.
            var modal = services.Instantiator.Create<OnlineAppUpdateModal.Factory>().Create(AppUpdateState.UpdateAvailable, "1.1", actionDismissed: null);
            modal.ShowStore(hasStore: true);
            return modal;
        }),
        new OnlinePage("Required update", static services => services.Instantiator.Create<OnlineAppUpdateModal.Factory>().Create(AppUpdateState.UpdateRequired, "1.1", actionDismissed: null)),
        new OnlinePage("Store", static services => services.Instantiator.Create<StoreSheet.Factory>()
            .Create(new StorePurchasableProduct("gems.jar", "200 gems", localizedDescription: "", 4.99m), onChoice: static _ => { })),
        new OnlinePage("Birthday", static services => services.Instantiator.Create<AgeGateModal.Factory>().Create()),
        new OnlinePage("Wrong account", static services => services.Instantiator.Create<OnlineInvalidCredentialsModal.Factory>().Create()),
    ];

    /// <summary>
    /// Comes from the constructor, because one class stands for several pages that differ only in
    /// name and window.
    /// </summary>
    public override string Name => name;

    public override void Build(TemplateNode page) => page.Child("Open").At(262, 1020, 600, 150).Button(KitColor.Violet, "Open", "kit/icons/info");

    public override void Opened(SceneObject page)
    {
        // Has to exist before the first Open, which stores the new window's object in it. Later
        // calls replace that reference with the newest window.
        var window = page.Add<PageWindow>();
        page.Transform.Find("Open")!.Object.Get<Button>()!.OnClick += Open;
        // Shows the window without a click when the page opens. The button is there to bring it
        // back after it has been dismissed.
        Open();

        // Each window gets a new promise, because the window about a wrong account settles it.
        void Open() => window.Window = create(page.Scene!.Container.CreateSubContainer(
            static container => container.Bind<Deferred<PlayerSessionInitResult>>().ToInstance(new()))).Object;
    }
}
