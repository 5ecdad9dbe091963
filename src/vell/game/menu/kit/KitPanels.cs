namespace Vell.Game.Menu;

/// <summary>Builds the basic parts of screens, in the game's common look. Most methods return the object, so that parts can be added to it.</summary>
public static class KitPanels
{
    /// <summary>The width for which the frames of cards are drawn. Narrower cards are scaled down.</summary>
    const float CardWidth = 240;

    /// <summary>Frames a section of a screen.</summary>
    public static TemplateNode Panel(this TemplateNode node) => node.Framed("panel");

    /// <summary>Frames a sunken area in a panel, for stats and lists.</summary>
    public static TemplateNode Well(this TemplateNode node) => node.Framed("panel_inset");

    /// <summary>Gives an object that can't be tapped the same frame as those that can.</summary>
    public static TemplateNode LightPanel(this TemplateNode node) => node.Framed("panel_light");

    /// <summary>Frames a window over everything else, with its title at the top.</summary>
    public static TemplateNode Modal(this TemplateNode node, UIText title, float size = 64)
    {
        node.Centered().Framed("modal");
        var label = node.Child("Title").Strip(Anchor.Top, 104, -8, 70, 70).Text(title, TextStyles.Display(size));
        label.UpperCase = true;
        return node;
    }

    /// <summary>Darkens everything behind the object and blocks touches there.</summary>
    public static RawImage DarkenBackground(this TemplateNode node, float amount = .77f) => node.FillScreen().Flat(Palette.Night.WithAlpha(amount));

    /// <summary>Adds the title of a screen and an optional subtitle.</summary>
    public static TemplateNode TitlePanel(this TemplateNode node, UIText title, UIText? subtitle = null)
    {
        node.Panel();
        var style = TextStyles.Display(62) with { Fill = TextStyles.TitleGold };
        var label = subtitle == null ? node.Child("Title").Fill(35, 0, 35, 4).Text(title, style)
            : node.Child("Title").Strip(Anchor.Top, 80, -10, 35, 35).Text(title, style);
        label.UpperCase = true;
        if (subtitle != null) node.Child("Subtitle").Strip(Anchor.Bottom, 56, 14, 30, 30).Text(subtitle.Value, TextStyles.Label);
        return node;
    }

    /// <summary>Builds the display of a currency or a timer: an icon over the left end, and a number.</summary>
    /// <param name="hasPlus">Whether a plus sign shows that a tap leads to the shop.</param>
    public static Label Pill(this TemplateNode node, string icon, string text, bool hasPlus = false)
    {
        node.Framed("pill");
        node.Child("Icon").Rect(Anchor.Left, -41, 0, 106, 106).Picture(icon);
        if (hasPlus) node.Child("Plus").Rect(Anchor.Right, 0, 0, 56, 56).Picture("kit/icons/plus");
        return node.Child("Text").Fill(74, 0, hasPlus ? 70 : 30).Text(text, TextStyles.Counter, hasPlus ? TextAlign.Right : TextAlign.Center);
    }

    /// <summary>Builds a small round badge, which shows that something is new, or how many.</summary>
    public static Label Badge(this TemplateNode node, string text = "!")
    {
        node.Picture("kit/frames/badge");
        return node.Child("Text").Fill(4, 0, 4, 4).Text(text, TextStyles.Counter with { Size = 38 });
    }

    /// <summary>The colours in which bars are filled.</summary>
    public enum BarColor { Player, Enemy, Heal, Damage, Xp }

    public static Bar Bar(this TemplateNode node, BarColor color, float value = 1)
    {
        node.Framed("bar_back");
        var fill = node.Child("Room").Fill(8, 8, 8, 8).Child("Fill").Fill().Frame($"kit/frames/bar_fill_{color.ToString().ToLowerInvariant()}");
        return node.Add<Bar>(bar => (bar.Fill, bar.Value) = (fill, value));
    }

    /// <summary>Adds the frame of a card whose tier is set later.</summary>
    public static TierFrame TierFrame(this TemplateNode node)
    {
        var frame = node.Frame("kit/frames/card_tier1");
        return node.Add<TierFrame>(tierFrame => (tierFrame.Picture, tierFrame.FrameSprites) = (frame,
            [node.Sprite("kit/frames/card_empty"), .. Enumerable.Range(1, StarRow.MaxStars).Select(tier => node.Sprite($"kit/frames/card_tier{tier}"))]));
    }

    /// <summary>Builds the card of an alien: a window for its picture, stars over the upper edge, and a text at the bottom.</summary>
    /// <param name="tier">Selects the frame. 0 for the frame of an empty card.</param>
    public static Card Card(this TemplateNode node, int tier, int stars, string foot)
    {
        float scale = Math.Min(1, node.UIRect.SizeDelta.X / CardWidth);
        node.Centered().Frame(tier > 0 ? $"kit/frames/card_tier{tier}" : "kit/frames/card_empty", scale);
        var window = node.Child("Window").Fill(19 * scale, 19 * scale, 19 * scale, 98 * scale);
        window.Add<RectMask>();
        var label = node.Child("Foot").Strip(Anchor.Bottom, 68 * scale, 12 * scale, 20 * scale, 20 * scale).Text(foot, TextStyles.Display(46 * scale));
        var row = node.Child("Stars").Strip(Anchor.Top, 50 * scale, 17 * scale).Stars(stars, 50 * scale);
        return new(window, label, row);
    }

    /// <summary>Builds a row of stars that overlap a little.</summary>
    public static StarRow Stars(this TemplateNode node, int count, float size)
    {
        node.Row(-size * .12f);
        for (int i = 0; i < StarRow.MaxStars; i++)
        {
            var star = node.Child("Star").PreferredSize(size, size);
            star.Picture("kit/icons/star_full");
        }
        return node.Add<StarRow>(stars => stars.Count = count);
    }

    /// <summary>Builds the sky behind menus, which covers the whole screen.</summary>
    public static TemplateNode Sky(this TemplateNode node, bool hasPlanets = true)
    {
        node.Fill();
        foreach (string layer in (ReadOnlySpan<string>)["0_sky", "1_nebula", "2_stars_far", "3_stars_near", .. hasPlanets ? ["4_planets"] : Array.Empty<string>()])
        {
            var child = node.Child(layer).Fill();
            var picture = child.Picture($"kit/backgrounds/map_{layer}", keepsShape: false);
            child.Add<AspectFitter>(fitter => (fitter.Mode, fitter.Ratio) = (AspectMode.CoverParent, picture.PreferredSize.X / picture.PreferredSize.Y));
        }
        return node;
    }

    static TemplateNode Framed(this TemplateNode node, string frame)
    {
        node.Frame("kit/frames/" + frame);
        return node;
    }
}

/// <summary>The parts of a card that change.</summary>
public readonly record struct Card(TemplateNode Window, Label Foot, StarRow Stars);
