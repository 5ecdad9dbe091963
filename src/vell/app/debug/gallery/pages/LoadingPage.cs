using System.Collections;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>The loading screen during a large download. It disappears after two seconds.</summary>
sealed class LoadingPage : GalleryPage
{
    public override string Name => "Loading";

    public override void Build(TemplateNode page) => page.Child("Show").At(262, 1020, 600, 150).Button(KitColor.Violet, "Show", "kit/icons/sync");

    public override void Opened(SceneObject page)
    {
        var demonstration = page.Add<Demonstration>(demonstration => demonstration.screen = page.Scene!.Container.Instantiator.Copy<LoadingPanel>(LoadingPanelTemplate.Path));
        page.Transform.Find("Show")!.Object.Get<Button>()!.OnClick += demonstration.Begin;
        demonstration.Begin();
    }

    /// <summary>Shows the loading screen, which isn't a child of the page, and destroys it together with the page.</summary>
    sealed class Demonstration : Component
    {
        public LoadingPanel screen = null!;

        public void Begin() => StartRoutine(ShowForTwoSeconds());

        protected override void Destroyed() => screen.Object.Destroy();

        IEnumerator ShowForTwoSeconds()
        {
            var download = new LoadingInformation { MaxLoadPercentageDisplay = 1 };
            download.LoadingMessage.UpdateValue("9 MB / 15 MB");
            download.LoadingPercentage.UpdateValue(.64f);
            screen.SetLoadingInformation(download);
            using var loadingLens = screen.CreateLens(forceFadeIn: true);
            using var informationLens = screen.ShowLoadingInformation();
            yield return new WaitRealSeconds(2);
        }
    }
}
