using Vell.Game.Ads;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>A poster that replaces an advertising video. It counts down and can then be closed.</summary>
sealed class AdsPage(int poster) : GalleryPage
{
    public static GalleryPage[] All { get; } = [.. HouseAdTemplate.Posters.Select(static (_, i) => new AdsPage(i))];

    public override string Name => $"Advertisement {poster + 1}";

    // The second picture shows every other poster when its countdown is nearly over.
    public override float SecondsAfterInteraction => poster % 2 == 0 ? 3.5f : .3f;

    public override void Build(TemplateNode page) => page.Child("Watch").At(262, 1020, 600, 150).Button(KitColor.Amber, "Watch", "kit/icons/ad_video");

    public override void Opened(SceneObject page)
    {
        var window = page.Add<PageWindow>();
        page.Transform.Find("Watch")!.Object.Get<Button>()!.OnClick += Open;
        Open();

        void Open()
        {
            if (window.Window.IsAlive()) return;
            var ad = page.Scene!.Container.Instantiator.Copy<HouseAdScreen>(HouseAdScreen.Template);
            window.Window = ad.Object;
            ad.Show(poster, isRewarded: true, whenClosed: static _ => { });
        }
    }

    /// <summary>Does nothing, but lets the tour take a second picture: the countdown only needs time.</summary>
    public override void Interact(SceneObject page) { }
}
