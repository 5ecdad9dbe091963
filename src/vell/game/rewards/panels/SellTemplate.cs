/*
 * Builds the sale window in code and stores its labels, card and holders in the fields of
 * SellItemPanel, whose Configure fills in the texts left empty here for each sale.
 */
using Vell.Game.Menu;

namespace Vell.Game.Rewards;

static class SellTemplate
{
    [Template(SellItemPanel.Template)]
    static void Sale(TemplateNode node)
    {
        var panel = node.SequenceScreen<SellItemPanel>(out var content, layer: ScreenLayer.Windows);
        content.Child("Night").DarkenBackground();
        // The children's positions use the same coordinates as the window, not offsets from it: 82
        // + 960 / 2 and 132 + 860 / 2 both give the centre 562.
        var window = content.Child("Safe").KeepInSafeArea().Child("Window").At(82, 380, 960, 1360).Modal(UIText.Menu("panel_sell_item_title"), 66);
        var count = window.Child("Count").At(162, 524, 800, 90);
        count.Row(18);
        count.Child("Icon").PreferredSize(78, 78).Picture("kit/icons/tab_team");
        panel._countText = count.Child("Text").Text("", TextStyles.Display(56) with { Fill = Palette.LightCoral });
        panel._sellText = window.Child("Text").At(132, 636, 860, 190).Paragraph("", TextStyles.Body with { Size = 42 });

        window.Child("Light").At(262, 770, 600, 600).Picture("kit/fx/glow_violet").Color = Color.White.WithAlpha(.7f);
        var card = window.Child("Card").At(438, 904, 249, 300).ElementCard(out panel._avatarHolder, out panel._avatarInfoHolder);
        card.Transform.LocalScale = new(1.3f);
        panel._card = card.Object.Get<TierFrame>()!;
        panel._nameText = window.Child("Name").At(132, 1260, 860, 66).Text("", TextStyles.Display(44));
        panel._nameText.UpperCase = true;

        // Only a holder: Configure creates the confirm button in it for each sale, and CleanPanel
        // returns that button to its pool.
        panel._sellButtonHolder = window.Child("Sell").At(132, 1346, 860, 180).UIRect;
        window.Child("Keep").At(132, 1544, 860, 150).Button(KitColor.Violet, UIText.Menu("panel_sell_item_keep"), size: 50).Calls.Add(panel.Cancel);
    }
}
