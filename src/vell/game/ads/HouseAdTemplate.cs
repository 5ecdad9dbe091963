/*
 * Builds the object tree that HouseAdScreen runs on, and holds the table of posters from which
 * HouseAds and that screen choose by index. HouseAd lays out the ground, the picture and the
 * controls, adds a hidden group of texts for each poster, and hands the parts to the screen's
 * fields. Later, HouseAdScreen.Show loads the chosen picture and activates the texts with the same
 * index.
 */
using Vell.Game.Menu;

namespace Vell.Game.Ads;

static class HouseAdTemplate
{
    /// <param name="TitleArea">The area of the picture with room for the title.</param>
    /// <param name="IsShaded">Whether the top of the picture is darkened, because it's too bright for what lies over it.</param>
    internal readonly record struct Poster(string Name, Rect TitleArea, float TitleSize, bool IsShaded = true);

    /// <summary>
    /// Each name is part of the picture's path and of two text keys, such as
    /// "house_ad_star_circus_title", so a renamed poster needs its picture and texts renamed, too.
    /// </summary>
    internal static readonly Poster[] Posters =
    [
        new("nima_delivery", new(92, 330, 940, 260), 124),
        new("star_circus", new(217, 380, 690, 130), 96),
        new("lagoon_postcard", new(100, 330, 640, 230), 104, IsShaded: false),
        new("night_market", new(259, 396, 610, 200), 84),
    ];

    static readonly TextStyle sentence = TextStyles.OnPicture with { Size = 44, Fill = Color.White };

    [Template(HouseAdScreen.Template)]
    static void HouseAd(TemplateNode node)
    {
        var canvas = node.CanvasOverAll(ScreenLayer.Posters);
        canvas.Child("Ground").Fill().Flat(Palette.Night);
        var picture = canvas.Child("Picture").Rect(Anchor.Top, 0, 0, ScreenInfo.CanvasWidth, ScreenInfo.ReferenceHeight);
        // The screen enlarges the picture while it is shown. With the pivot at the top centre, it
        // grows downwards and to both sides, and its top edge stays in place.
        picture.UIRect.Pivot = new(.5f, 1);
        var image = picture.Picture("kit/posters/" + Posters[0].Name);
        // ConvertAll keeps the order, so the texts at an index belong to the poster at that index.
        // As children of the picture, they grow with it, unlike the controls.
        var posterTexts = Array.ConvertAll(Posters, poster => AddPosterTexts(picture, poster));

        var controls = canvas.Child("Controls").KeepInSafeArea();
        var label = controls.Child("Label").At(30, 78, 560, 92);
        label.Frame("kit/frames/pill");
        label.Row(14);
        label.Child("Icon").PreferredSize(74, 74).Picture("kit/icons/ad_video");
        label.Child("Text").Text(UIText.Menu("house_ad_label"), TextStyles.Label with { Size = 36, Fill = Color.White });
        var countdown = controls.Child("Countdown").At(935, 52, 150, 150);
        countdown.Picture("kit/frames/countdown_back");
        var ring = countdown.Child("Ring").Fill().Picture("kit/frames/countdown_fill");
        (ring.Type, ring.FillDirection) = (ImageType.Filled, FillDirection.Clockwise);
        var number = countdown.Child("Number").Fill().Text("", TextStyles.Display(66));
        var close = controls.Child("Close").At(940, 56, 140, 140).RoundButton("kit/icons/close", KitColor.Coral);
        var warning = controls.Child("Warning").At(162, 2060, 800, 84);
        warning.Frame("kit/frames/pill");
        warning.Child("Text").Fill(40, 0, 40, 0).Text(UIText.Menu("house_ad_leave"), TextStyles.Label with { Size = 32, Fill = Color.White });

        // The group starts at alpha 0 because HouseAdScreen.Frame fades it in from there: a frame
        // of .05 seconds adds .05 / .25 = .2.
        var screen = node.Add<HouseAdScreen>(screen =>
        {
            (screen.group, screen.picture, screen.posterTexts) = (canvas.Add<CanvasGroup>(group => group.Alpha = 0), image, [.. posterTexts]);
            (screen.countdown, screen.ring, screen.number, screen.close, screen.warning) = (countdown.Object, ring, number, close, warning.Object);
        });
        // The button appears only once the countdown has ended, so closing this way counts as
        // seen. Escape calls the same method and may come earlier.
        close.Calls.Add(screen.Close);
    }

    static SceneObject AddPosterTexts(TemplateNode picture, Poster poster)
    {
        var texts = picture.Child(poster.Name, active: false).Fill();
        if (poster.IsShaded)
            texts.Child("Shade").Strip(Anchor.Top, 260).Add<Gradient>(shade => (shade.Top, shade.Bottom) = (Palette.Night.WithAlpha(.7f), Palette.Night.WithAlpha(0)));
        var title = poster.TitleArea;
        var label = texts.Child("Title").At(title.X, title.Y, title.Width, title.Height)
            .Text(UIText.Menu($"house_ad_{poster.Name}_title"), TextStyles.Display(poster.TitleSize) with { Fill = TextStyles.TitleGold, OutlineColor = Color.FromHex("#2A1046") });
        (label.UpperCase, label.Wrap) = (true, true);
        // The sentence is 8% narrower than the title on either side and begins 30 below it. For
        // "nima_delivery", that gives x = 92 + 75.2 = 167.2, y = 330 + 260 + 30 = 620 and a width
        // of 789.6.
        texts.Child("Text").At(title.X + title.Width * .08f, title.Y + title.Height + 30, title.Width * .84f, 130).Paragraph(UIText.Menu($"house_ad_{poster.Name}_text"), sentence);
        return texts.Object;
    }
}
