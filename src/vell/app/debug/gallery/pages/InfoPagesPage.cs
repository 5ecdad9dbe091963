/*
 * Shows five tips in a window that steps through them. Build creates the modal with an empty
 * window, and Opened fills it with a page for each entry of tips and makes the modal's button act
 * like the page's back button. Interact moves on to the next tip.
 */
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Tips that are shown page by page.</summary>
sealed class InfoPagesPage : GalleryPage
{
    /// <summary>
    /// Picture names both the page's object and its image under "kit/pages/", while Tip is the key
    /// of its text.
    /// </summary>
    static readonly (string Picture, string Tip)[] tips = [("match", "tip_01"), ("types", "tip_03"), ("change", "tip_04"), ("crystal", "tip_09"), ("circus", "tip_12")];

    public override string Name => "Info pages";
    public override float SecondsAfterInteraction => .8f;

    public override void Build(TemplateNode page)
    {
        page.Child("Night").DarkenBackground();
        var modal = page.Child("Modal").At(42, 400, 1041, 1330).Modal(UIText.Menu("panel_info_window_title"), size: 66);
        modal.Child("Window").At(84, 542, 957, 860).InfoPages();
        modal.Child("Close").At(262, 1530, 600, 150).Button(KitColor.Amber, UIText.Menu("element_purchasebutton_confirm"));
    }

    public override void Opened(SceneObject page)
    {
        // The button is searched for by name at any depth. Single throws unless exactly one is
        // called "Close", so that name must stay unique on the page.
        page.GetAllInChildren<Button>().Single(static button => button.Name == "Close").OnClick += page.Transform.Find("Back")!.Object.Get<Button>()!.Click;
        // Select is lazy: the pages are built as Configure goes through the sequence, and going
        // through it twice would build them twice.
        page.GetInChildren<SequencedInfoWindow>()!.Configure(tips.Select(tip =>
        {
            var node = new TemplateNode(new SceneObject(tip.Picture, isRect: true), "gallery/" + tip.Picture, page.World.Resources).Layer(Layers.UI);
            node.InfoPage("kit/pages/" + tip.Picture, UIText.Menu(tip.Tip));
            page.Scene!.Container.InjectTree(node.Object);
            return new SequencedInfoWindowContent(new FinishableRectContentByDestruction(node.UIRect));
        }), doesAutoFoward: true);
    }

    public override void Interact(SceneObject page) => page.GetInChildren<SequencedInfoWindow>()!.NextInfo();
}
