using Vell.Game.Menu;

namespace Vell.Game.Shop;

/// <summary>
/// Template of the payment window of the game's own store, which takes no money. Its buttons offer every possible outcome of a payment, also a late
/// delivery and a declined payment.
/// </summary>
static class StoreSheetTemplate
{
    [Template(StoreSheet.Template)]
    static void Sheet(TemplateNode node)
    {
        var window = node.ModalOverAll(out var animator, out var group).At(112, 530, 900, 1100).Modal(UIText.Shop("store_sheet_title"), 62);
        var product = window.Child("Product").At(172, 660, 780, 90).Text("", TextStyles.Label with { Size = 56 });
        var price = window.Child("Price").At(172, 750, 780, 100).Text("", TextStyles.Body with { Size = 76, Fill = Color.White });
        window.Child("Text").At(172, 860, 780, 130).Paragraph(UIText.Shop("store_sheet_text"), TextStyles.Body with { Size = 42 });
        var sheet = node.Add<StoreSheet>(sheet =>
            (sheet.modalAnimator, sheet.canvasGroup, sheet.productText, sheet.priceText) = (animator, group, product, price));
        // Children with such names appear one after the other, a little later than the window.
        window.Child("Follower0").At(172, 1010, 780, 164).Button(KitColor.Amber, UIText.Shop("store_sheet_buy"), size: 62).Calls.Add(sheet.Buy);
        AddButton(1, "store_sheet_later", sheet.PayNowDeliverLater);
        AddButton(2, "store_sheet_decline", sheet.Fail);
        AddButton(3, "store_sheet_cancel", sheet.Cancel);

        void AddButton(int index, string text, Action onClick) => window.Child($"Follower{index}")
            .At(172, 1074 + index * 128, 780, 112).Button(KitColor.Violet, UIText.Shop(text), size: 42).Calls.Add(onClick);
    }
}
