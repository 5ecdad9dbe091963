/*
 * Builds the template of a purchase button that can show a price, a question, a loading notice, a
 * success or a failure. PurchaseButton puts the logic component on the root and hands it one face
 * per state. The local function Face makes each of them as a masked window with a frame, and
 * returns the area into which that state's text or icon goes.
 */
using Vell.Game.Menu;

namespace Vell.Game.Shop;

static class PurchaseButtonTemplate
{
    const float TextSize = 60, IconSize = 92;

    [Template(ConfirmableCurrencyPurchaseButton.Template)]
    static void PurchaseButton(TemplateNode node)
    {
        node.Size(860, 180).Centered().Add<TouchArea>();
        var button = node.Add<ConfirmableCurrencyPurchaseButton>();
        button.Highlight = node.Highlight(active: false);
        button.Button = node.Add<Button>();
        button.Button.Calls.Add(button.ClickButton);
        (button.NeutralSound, button.PositiveSound, button.NegativeSound) = (Sound("neutral"), Sound("positive"), Sound("negative"));

        (button.PriceComp, var price) = Face("Price", KitColor.Amber);
        // Face has put the frame on the Content object, so the image is looked up there and not on
        // the window.
        button.PriceFrame = button.PriceComp.Content.Object.Get<Image>()!;
        price.Row(12);
        button.PriceBump = price.Centered().Add<Bump>();
        button.CurrencyRectContent = price.Child("Icon", active: false).PreferredSize(IconSize, IconSize).UIRect;
        button.PriceText = price.Child("Text").ButtonText("", TextSize);

        (button.ConfirmComp, var question) = Face("Confirm", KitColor.Teal);
        button.QuestionText = question.ButtonText("", TextSize);
        (button.FailureComp, var failure) = Face("Failure", KitColor.Coral);
        button.FailureText = failure.ButtonText("", TextSize);
        (button.SuccessComp, var success) = Face("Success", KitColor.Teal);
        success.Child("Icon").Rect(Anchor.Center, 0, 0, IconSize, IconSize).Picture("kit/icons/check");

        (button.LoadingComp, var loading) = Face("Loading", KitColor.Violet);
        loading.Row(20);
        var spinner = loading.Child("Icon").PreferredSize(IconSize, IconSize).Centered();
        spinner.Picture("kit/icons/sync");
        spinner.Add<Spin>(spin => spin.DegreesPerSecond = -300);
        button.SyncingText = loading.Child("Text").Text(UIText.Menu("loading_generic"), TextStyles.OnPicture).Object;

        AudioClip Sound(string kind) => node.Resources.Load<AudioClip>("audio/effects/button_" + kind);

        (WipeFace Face, TemplateNode Area) Face(string name, KitColor color)
        {
            var window = node.Child(name).Fill();
            // Clips whatever part of Content lies outside the window.
            window.Add<RectMask>();
            var content = window.Child("Content").Fill();
            // The colour's name picks the sprite: Amber gives "kit/frames/button_amber", so each
            // colour passed to Face needs a frame of that name. The frame ignores touches, which
            // leaves them to the root.
            content.Frame($"kit/frames/button_{color.ToString().ToLowerInvariant()}").RaycastTarget = false;
            return (window.Add<WipeFace>(face => face.Content = content.UIRect), content.Child("Area").Fill(30, 0, 30, 14));
        }
    }
}
