/*
 * Builds the screen of the gift inbox, with its scrolling list, the notice for an empty inbox and
 * the button that claims everything. It passes these parts to GiftInboxPanel, and the sample
 * button with its parent to the installer.
 */
using Vell.Game.Menu;

namespace Vell.Game.Shop;

static class GiftInboxTemplate
{
    [Template(GiftInboxPanel.Template)]
    static void Gifts(TemplateNode node)
    {
        node.Add<ObjectContext>();
        var inbox = node.DepthScreen<GiftInboxPanel>(out var safe, out var body, foot: 280);
        var title = safe.ScreenTitle(UIText.Menu("panel_gift_title"), subtitle: "");
        // The panel writes the number of waiting gifts into the subtitle, which is found by its
        // name.
        inbox.waiting = title.Object.Transform.Find("Subtitle")!.Object.Get<Label>()!;
        var list = body.ScrollBody(68, above: 24);
        var button = list.Child("Gift").GiftButton();
        node.Add<GiftInboxPanelInstaller>(installer => (installer.ButtonTemplate, installer.ButtonParent) = (button, list.Transform));

        // Starts hidden; the panel shows it if no gift is listed.
        var nothing = body.Child("Nothing", active: false).At(112, 900, 900, 300);
        nothing.Child("Icon").Rect(Anchor.Top, 0, 60, 190, 190).Picture("kit/icons/gift").Color = Color.White.WithAlpha(.6f);
        nothing.Child("Text").Strip(Anchor.Bottom, 150).Paragraph(UIText.Menu("panel_gift_empty"), TextStyles.OnPicture);
        inbox.nothingHere = nothing.Object;
        inbox.claimAllButton = safe.Child("All").At(162, 1946, 800, 176).Button(KitColor.Amber, UIText.Menu("panel_gift_claim_all"), "kit/icons/gift", 68, 108);
    }
}
