using Vell.Game.Menu;

namespace Vell.Game.Services;

/// <summary>The telephones with a notch that can be simulated.</summary>
public enum eSafeAreaType
{
    IPHONE_X_TALL = 0,
    IPHONE_X_WIDE = 1,
}

/// <summary>Simulates a telephone with a notch, and draws the notch.</summary>
public sealed class SafeAreaConfig
{
    const string portaitCanvas = "IPHONE_X_TALL/NotchOverlayCanvas";
    const string landscapeCanvas = "IPHONE_X_WIDE/NotchOverlayCanvas";

    /// <summary>The long side of the telephone's screen and what its two ends lose, in the telephone's pixels.</summary>
    const float ScreenLength = 2436, NotchInset = 132, HomeIndicatorInset = 102;

    public SafeAreaConfig(bool safeAreaOn, eSafeAreaType safeAreaType, Instantiator instantiator)
    {
        (SafeAreaOn, SafeAreaType) = (safeAreaOn, safeAreaType);
        instantiator.Copy(safeAreaType == eSafeAreaType.IPHONE_X_WIDE ? landscapeCanvas : portaitCanvas);
    }

    public bool SafeAreaOn { get; set; }
    public eSafeAreaType SafeAreaType { get; set; }

    /// <summary>Returns the part of the screen that stays free on such a telephone.</summary>
    internal Rect GetSafeArea(ScreenInfo screen)
    {
        const float FreeShare = (ScreenLength - NotchInset - HomeIndicatorInset) / ScreenLength;
        return SafeAreaType == eSafeAreaType.IPHONE_X_WIDE
            ? new(NotchInset / ScreenLength * screen.Width, 0, FreeShare * screen.Width, screen.Height)
            : new(0, HomeIndicatorInset / ScreenLength * screen.Height, screen.Width, FreeShare * screen.Height);
    }

    [Template(portaitCanvas)]
    static void Portrait(TemplateNode node) => DrawNotch(node.Canvas(ScreenLayer.Frame).Child("Notch").Rect(Anchor.Top, 0, 0, 627, 90));

    [Template(landscapeCanvas)]
    static void Landscape(TemplateNode node) => DrawNotch(node.Canvas(ScreenLayer.Frame).Child("Notch").Rect(Anchor.Left, 0, 0, 90, 627));

    static void DrawNotch(TemplateNode notch)
    {
        var picture = notch.Flat(Palette.Ink);
        (picture.CornerRadius, picture.RaycastTarget) = (44, false);
    }
}
