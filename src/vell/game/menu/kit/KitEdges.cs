using Vell.Game.Services;

namespace Vell.Game.Menu;

/// <summary>Keeps the controls of screens in the safe area of the display, and extends their backgrounds to its edges.</summary>
public static class KitEdges
{
    /// <summary>How far backgrounds extend beyond the safe area: more than a device covers at any edge.</summary>
    const float BackgroundMargin = 600;

    /// <summary>Keeps the content of a screen in the device's safe area.</summary>
    public static TemplateNode KeepInSafeArea(this TemplateNode content)
    {
        content.Fill().Add<SafeAreaController>(area =>
            (area.updateTimming, area.safeAreaList) = (SafeAreaController.UpdateTiming.EveryFrame, [content.UIRect]));
        return content;
    }

    /// <summary>Makes an object in the safe area fill the whole screen.</summary>
    public static TemplateNode FillScreen(this TemplateNode background, float beyondSides = 0) => background.Fill(-beyondSides, -BackgroundMargin, -beyondSides, -BackgroundMargin);

    /// <summary>Continues a background in one colour to the upper edge of the screen.</summary>
    public static void ExtendToTop(this TemplateNode background, Color color) => FillStrip(background.Child("Above").Strip(Anchor.Top, BackgroundMargin, BackgroundMargin), color);

    /// <summary>Continues a background in one colour to the lower edge of the screen.</summary>
    public static void ExtendToBottom(this TemplateNode background, Color color) => FillStrip(background.Child("Below").Strip(Anchor.Bottom, BackgroundMargin, -BackgroundMargin), color);

    /// <summary>Lets a list's rows remain visible below the list, down to the edge of the screen or the tray. The last row still stops at the list's lower edge.</summary>
    public static void ExtendViewToBottom(this ScrollView list)
    {
        var mask = list.Object.Get<RectMask>()!;
        // W is the padding at the lower edge.
        mask.Padding = mask.Padding with { W = BackgroundMargin };
    }

    /// <summary>Adds a gradient in which the rows of a list fade out above the foot of a screen.</summary>
    /// <param name="backgroundOffset">The distance from the upper edge of the foot to that of its background.</param>
    public static void FadeRowsAbove(this TemplateNode foot, Color backgroundColor, float backgroundOffset = 0) => foot.Child("Dusk").Strip(Anchor.Top, 158 + backgroundOffset, 158)
        .Add<Gradient>(gradient => (gradient.Top, gradient.Bottom, gradient.RaycastTarget) = (backgroundColor.WithAlpha(0), backgroundColor, false));

    /// <summary>Lets the rows of a list fade into the panel's colour at both ends, instead of being cut off.</summary>
    public static void FadeAtEnds(this TemplateNode list, Color backgroundColor)
    {
        var (above, below) = (AddFade("Above", Anchor.Top, backgroundColor, backgroundColor.WithAlpha(0)), AddFade("Below", Anchor.Bottom, backgroundColor.WithAlpha(0), backgroundColor));
        list.Add<ScrollEdgeFade>(fade => (fade.list, fade.above, fade.below) = (list.Object.Get<ScrollView>()!, above, below));

        Gradient AddFade(string name, Anchor edge, Color top, Color bottom) => list.Child(name).Strip(edge, 44)
            .Add<Gradient>(gradient => (gradient.Top, gradient.Bottom, gradient.RaycastTarget) = (top, bottom, false));
    }

    static void FillStrip(TemplateNode strip, Color color) => strip.Flat(color).RaycastTarget = false;
}
