/*
 * Builds the window that offers a reward for watching a video, on the layer that covers currencies
 * and tabs. A single gift, a pair of crystals and a list of amounts share the middle of the
 * window, and the panel receives a reference to each. The two buttons at the bottom call the panel
 * to cancel or confirm.
 */
using Vell.Game.Menu;

namespace Vell.Game.Rewards;

static class VideoTemplate
{
    [Template(RewardVideoPanel.Template)]
    static void Video(TemplateNode node)
    {
        var panel = node.SequenceScreen<RewardVideoPanel>(out var content, layer: ScreenLayer.Windows);
        content.Child("Night").DarkenBackground();
        var window = content.Child("Safe").KeepInSafeArea().Child("Window").At(82, 470, 960, 1110).Modal("", 68);
        // Takes the label that Modal made for the empty title. This has to happen before the
        // description and the buttons add labels of their own.
        panel._title = window.Object.GetInChildren<Label>(includeInactive: true)!;
        panel._description = window.Child("Text").At(162, 616, 800, 160).Paragraph("", TextStyles.Body with { Size = 44 });
        panel._description.VerticalAlign = TextVerticalAlign.Middle;

        var canvas = node.Object.Get<CameraDepthSorterCanvas>()!;
        panel._standardReward = Prize(window.Child("Gift").At(372, 800, 380, 480), canvas, isBright: true);
        var crystals = window.Child("Crystals").Fill();
        panel._itemConversion = crystals.Add<RewardVideoPanelItemConversion>();
        panel._itemConversion.now = Prize(crystals.Child("Now").At(126, 800, 380, 480), canvas, isBright: false);
        panel._itemConversion.afterwards = Prize(crystals.Child("Afterwards").At(618, 800, 380, 480), canvas, isBright: true);
        // Centred at x = 562, the middle of the gap between the two cards, which runs from 506 to
        // 618.
        crystals.Child("Arrow").At(487, 955, 150, 150).Picture("kit/icons/arrow");

        var amounts = window.Child("Amounts").At(132, 790, 860, 500);
        amounts.Transform.LocalScale = new(.8f);
        amounts.Column(20, Alignment.MiddleCenter);
        // The amount stays inactive, as it only serves the visualizer as a template. Scaled by .8,
        // its width of 860 takes up 688.
        panel._currencyVisualizer = amounts.Add<RewardVideoPanelCurrencyVisualizer>(visualizer =>
            visualizer._currencyAmountTemplate = CoinRewardTemplate.Amount(amounts.Child("Amount", active: false).PreferredSize(860, 300)));

        window.Child("No").At(132, 1350, 370, 172).Button(KitColor.Violet, UIText.Menu("panel_rewarded_video_decline"), size: 42)
            .Calls.Add(panel.CancelVideoReward);
        window.Child("Watch").At(526, 1350, 466, 172)
            .Button(KitColor.Coral, UIText.Menu("panel_rewarded_video_watch"), "kit/icons/ad_video", 62, 104).Calls.Add(panel.ConfirmVideoReward);
    }

    /// <summary>
    /// Makes a card for a space 380 wide. The info is laid out 400 wide and scaled by .8 to 320, so
    /// it fits. Only bright cards get the glow, which leaves the crystal before its conversion
    /// plainer.
    /// </summary>
    static RewardPreviewCard Prize(TemplateNode node, CameraDepthSorterCanvas canvas, bool isBright)
    {
        node.Well();
        if (isBright) node.Child("Light").Rect(Anchor.Top, 0, 30, 440, 440).Picture("kit/fx/glow_amber").Color = Color.White.WithAlpha(.55f);
        var art = node.Child("Art").Rect(Anchor.Top, 0, -30, 300, 300).Centered();
        var info = node.Child("Info").Rect(Anchor.Bottom, 16, 38, 400, 300);
        info.Transform.LocalScale = new(.8f);
        var name = node.Child("Name").Rect(Anchor.Bottom, 0, 40, 340, 80).Text("", TextStyles.Number);
        return node.Add<RewardPreviewCard>(card => (card.avatarHolder, card.infoHolder, card.captionText, card.depthHandler) = (art.UIRect, info.UIRect, name, canvas));
    }
}
