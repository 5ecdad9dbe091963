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
        const float Free = 2202f / 2436;
        return SafeAreaType == eSafeAreaType.IPHONE_X_WIDE
            ? new(132f / 2436 * screen.Width, 0, Free * screen.Width, screen.Height)
            : new(0, 102f / 2436 * screen.Height, screen.Width, Free * screen.Height);
    }

    [Template(portaitCanvas)]
    static void Portrait(TemplateNode node) => Notch(node.Canvas(ScreenLayer.Frame).Child("Notch").Rect(Anchor.Top, 0, 0, 627, 90));

    [Template(landscapeCanvas)]
    static void Landscape(TemplateNode node) => Notch(node.Canvas(ScreenLayer.Frame).Child("Notch").Rect(Anchor.Left, 0, 0, 90, 627));

    static void Notch(TemplateNode notch)
    {
        var picture = notch.Flat(Palette.Ink);
        (picture.CornerRadius, picture.RaycastTarget) = (44, false);
    }
}
