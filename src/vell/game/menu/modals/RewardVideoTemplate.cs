namespace Vell.Game.Menu;

static class RewardVideoTemplate
{
    [Template(RewardVideoModalDefeat.Template)]
    static void RewardVideo(TemplateNode node)
    {
        var window = node.ModalScreen(out var animator, out var group).At(122, 700, 880, 640).Modal(Words.Menu("panel_rewarded_video_gift_title"));
        window.Child("Follower0").Rect(Anchor.Top, 0, -140, 240, 240).Picture("kit/icons/ad_video");
        var watch = window.Child("Follower1").Rect(Anchor.Bottom, 0, 60, 680, 164)
            .Button(KitColor.Coral, Words.Menu("panel_rewarded_video_watch"), "kit/icons/ad_video", 62, 104);
        var modal = node.Add<RewardVideoModalDefeat>(modal => (modal.panelAnimator, modal.myFadeGroup, modal.rewardVideoButton) =
            (animator, group, watch));
        watch.Calls.Add(modal.RewardButtonOnClick);
        var night = window.Transform.Parent!.Find("Night")!.Object;
        night.Add<Button>(button => button.Moves = false).Calls.Add(modal.OnBGOnClick);
    }
}
