/*
 * Opens a full panel over an otherwise empty gallery page, to show a list that makes room for the
 * currencies. Opened sets up the fixture, whose container creates the panel's factory, and the
 * fixture supplies the callback for going back.
 */
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>A screen whose rows automatically start below the display of currencies, and can be scrolled behind it.</summary>
sealed class FittedPage : GalleryPage
{
    public override string Name => "Below the currencies";

    public override void Build(TemplateNode page) { }

    public override void Opened(SceneObject page)
    {
        var fixture = CollectionFixture.SetUpPage(page);
        fixture.Open(back => fixture.Services.Instantiator.Create<FittedPanel.Factory>().Create(back));
    }

    sealed class FittedPanel : DepthPanel
    {
        const string Template = "Prefabs/Gallery/Fitted";

        [Template(Template)]
        static void Build(TemplateNode node)
        {
            node.DepthScreen<FittedPanel>(out var safe, out _);
            var list = safe.Child("List").Fill().ScrollColumn(24);
            // The margins are fitted on the list's own layout group, so ScrollColumn must have
            // added it before this line.
            list.Add<FitPanelMarginsToUI>(fit => fit.ContentLayout = list.Object.Get<LayoutGroup>()!);
            // Twelve rows of 190 take 2280 units even without spacing, which gives the list
            // something to scroll.
            for (int i = 1; i <= 12; i++)
                list.Child("Row").PreferredSize(780, 190).LightPanel().Child("Text").Fill(40, 0, 40, 8).Text($"Row {i}", TextStyles.Section);
        }

        public sealed class Factory(DepthPanelServices services) : Factory<FittedPanel>(services, Template)
        {
            public FittedPanel Create(Action onClose) => Open(onClose);
        }
    }
}
