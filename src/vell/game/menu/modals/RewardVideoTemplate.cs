/*
 * Builds the modal that offers a video, with the gift, a button to decline and one to watch. The
 * buttons come first because the behaviour stores them; their handlers come last because they are
 * the behaviour's methods. Whether the modal opens at all is decided by RewardVideoModalDefeat
 * when it initializes.
 */
namespace Vell.Game.Menu;

static class RewardVideoTemplate
{
    [Template(RewardVideoModalDefeat.Template)]
    static void RewardVideo(TemplateNode node)
    {
        var window = node.ModalScreen(out var animator, out var group).At(82, 560, 960, 880).Modal(UIText.Menu("panel_rewarded_video_gift_title"), 68);
        window.Child("Text").At(162, 706, 800, 160).Paragraph(UIText.Menu("panel_rewarded_video_gift"), TextStyles.Body with { Size = 44 });
        // Followers appear one after the other, a little later than the window.
        var gift = window.Child("Follower0").At(312, 890, 500, 260).Well();
        gift.Child("Light").Rect(Anchor.Center, 0, 0, 380, 380).Picture("kit/fx/glow_amber").Color = Color.White.WithAlpha(.55f);
        gift.Child("Coin").Rect(Anchor.Left, 64, 0, 170, 170).Picture("kit/icons/currency_basic");
        var amount = gift.Child("Amount").Fill(240, 0, 30, 8).Text("", TextStyles.Display(92));
        var decline = window.Child("Follower1").At(132, 1210, 370, 172).Button(KitColor.Violet, UIText.Menu("panel_rewarded_video_decline"), size: 42);
        var watch = window.Child("Follower2").At(526, 1210, 466, 172)
            .Button(KitColor.Coral, UIText.Menu("panel_rewarded_video_watch"), "kit/icons/ad_video", 62, 104);
        var modal = node.Add<RewardVideoModalDefeat>(modal => (modal.panelAnimator, modal.myFadeGroup, modal.rewardVideoButton, modal.declineButton, modal.amount) =
            (animator, group, watch, decline, amount));
        decline.Calls.Add(modal.OnBGOnClick);
        watch.Calls.Add(modal.RewardButtonOnClick);
        // The darkened background is a sibling of the window, found by name. If it were renamed,
        // building this template would fail here.
        var background = window.Transform.Parent!.Find("Night")!.Object;
        // A tap beside the window counts as declining, just like the button.
        background.Add<Button>(button => button.Moves = false).Calls.Add(modal.OnBGOnClick);
    }
}
