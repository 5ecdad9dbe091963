using Vell.Game.Services;

namespace Vell.Game.Menu;

/// <summary>Screens keep their controls away from what the device covers; their grounds reach beyond, to the edges of the glass.</summary>
public static class KitEdges
{
    /// <summary>More than any device covers.</summary>
    const float Beyond = 600;

    /// <summary>Holds a screen's controls where nothing covers them.</summary>
    public static TemplateNode KeepInSafeArea(this TemplateNode content)
    {
        content.Fill().Add<SafeAreaController>(area =>
            (area.updateTimming, area.safeAreaList) = (SafeAreaController.UpdateTiming.EveryFrame, [content.UIRect]));
        return content;
    }

    /// <summary>Fills the whole screen from within the safe part of it.</summary>
    public static TemplateNode FillScreen(this TemplateNode ground, float aside = 0) => ground.Fill(-aside, -Beyond, -aside, -Beyond);

    /// <summary>Goes on in one colour to the upper edge of the screen.</summary>
    public static void ExtendToTop(this TemplateNode ground, Color color) => FillStrip(ground.Child("Above").Strip(Anchor.Top, Beyond, Beyond), color);

    /// <summary>Goes on in one colour to the lower edge of the screen.</summary>
    public static void ExtendToBottom(this TemplateNode ground, Color color) => FillStrip(ground.Child("Below").Strip(Anchor.Bottom, Beyond, -Beyond), color);

    /// <summary>Shows rows down to the lower edge of the screen, or to the tray; the last one still comes to rest above.</summary>
    public static void ExtendViewToBottom(this ScrollView list)
    {
        var window = list.Object.Get<RectMask>()!;
        window.Padding = window.Padding with { W = Beyond };
    }

    /// <summary>Rows that reach the ground of a screen's foot sink into the dark.</summary>
    /// <param name="below">Where the ground begins.</param>
    public static void FadeRowsAbove(this TemplateNode foot, Color ground, float below = 0) => foot.Child("Dusk").Strip(Anchor.Top, 158 + below, 158)
        .Add<Gradient>(dusk => (dusk.Top, dusk.Bottom, dusk.RaycastTarget) = (ground.WithAlpha(0), ground, false));

    /// <summary>Rows of a list in a panel sink into its colour instead of being cut through.</summary>
    public static void FadeAtEnds(this TemplateNode list, Color ground)
    {
        var (above, below) = (End("Above", Anchor.Top, ground, ground.WithAlpha(0)), End("Below", Anchor.Bottom, ground.WithAlpha(0), ground));
        list.Add<ScrollEdgeFade>(ends => (ends.list, ends.above, ends.below) = (list.Object.Get<ScrollView>()!, above, below));

        Gradient End(string name, Anchor edge, Color top, Color bottom) => list.Child(name).Strip(edge, 44)
            .Add<Gradient>(end => (end.Top, end.Bottom, end.RaycastTarget) = (top, bottom, false));
    }

    static void FillStrip(TemplateNode strip, Color color) => strip.Flat(color).RaycastTarget = false;
}
