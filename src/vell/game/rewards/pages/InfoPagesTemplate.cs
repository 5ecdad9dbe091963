using Vell.Game.Menu;

namespace Vell.Game.Rewards;

static class InfoPagesTemplate
{
    const float DotSize = 54;

    /// <summary>
    /// Adds pages that slide across the rectangle, with arrows at its sides, and with dots <paramref name="dotsBelow"/> units below its lower edge.
    /// </summary>
    public static SequencedInfoWindow InfoPages(this TemplateNode node, float dotsBelow = 44)
    {
        var view = node.Child("View").Fill();
        view.Add<RectMask>();
        view.Add<TouchArea>();
        var button = view.Add<Button>(button => (button.Moves, button.DisabledTint) = (false, Color.White));
        var current = view.Child("Current").Fill();
        var next = view.Child("Next").Fill();
        var waiting = node.Child("Waiting", active: false).Fill();
        var dots = node.Child("Dots").Strip(Anchor.Bottom, DotSize, -dotsBelow - DotSize);
        dots.Row(30);
        var dot = dots.Child("Dot").PreferredSize(DotSize, DotSize).Centered().Picture("kit/icons/dot_empty");
        var window = node.Add<SequencedInfoWindow>(window =>
        {
            (window.CurrentWindowHandle, window.NextWindowHandle, window.WindowRepo) = (current.UIRect, next.UIRect, waiting.UIRect);
            (window.InteractionButton, window.DotComp, window.DotSelectedColour, window.DotIdleColour) = (button, dot, Color.White, Color.White);
            (window.DotSelectedSprite, window.DotIdleSprite, window.DotSelectedScale) =
                (node.Sprite("kit/icons/dot_full"), node.Sprite("kit/icons/dot_empty"), 4f / 3);
        });
        window.PreviousInfoButton = node.Child("Previous").Rect(Anchor.Left, -50, 0, 132, 132).RoundButton("kit/icons/chevron_left");
        window.NextInfoButtion = node.Child("Next").Rect(Anchor.Right, 50, 0, 132, 132).RoundButton("kit/icons/chevron_right");
        window.PreviousInfoButton.Calls.Add(window.PreviousInfo);
        window.NextInfoButtion.Calls.Add(window.NextInfo);
        return window;
    }

    /// <summary>Fills a page with a framed picture and a text below it.</summary>
    public static void InfoPage(this TemplateNode page, string picture, UIText text)
    {
        page.Fill();
        var frame = page.Child("Frame").Strip(Anchor.Top, 694);
        frame.Well();
        frame.Child("Picture").Fill(8, 8, 8, 8).Picture(picture, keepsShape: false);
        page.Child("Text").Strip(Anchor.Bottom, 150, 0, 70, 70).Paragraph(text, new() { Size = 48, Fill = Color.White });
    }
}
