using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>Template of the buttons below a crystal. The large button is at the lower edge of their area, the one for the video above it.</summary>
static class FillableSlotFunctionTemplate
{
    const float Height = 176;

    [Template(FillableSlotFunctionLoot.Template)]
    static void Loot(TemplateNode node)
    {
        node.Size(700, Height);
        var openButton = node.Child("Open", active: false).Fill().Button(KitColor.Amber, UIText.Menu("panel_unlock_tap"), size: 62);
        var payArea = node.Child("Pay", active: false).Fill();
        var video = node.Child("Video", active: false).Rect(Anchor.TopRight, 0, 146, 450, 130)
            .Button(KitColor.Coral, UIText.Menu("panel_rewarded_video_title"), "kit/icons/ad_video", 46, 80);
        var function = node.Add<FillableSlotFunctionLoot>(function =>
            (function.openButton, function.currencyOpenButtonArea, function.rewardVideoButton) = (openButton, payArea.UIRect, video));
        openButton.Calls.Add(function.OpenLoot);
        video.Calls.Add(function.ViewedRewardVideo); // Offers the video.
    }
}
