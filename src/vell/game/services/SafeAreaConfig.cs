using Vell.Game.Menu;

namespace Vell.Game.Services;

/// <summary>Telephones with a notch that can be played at.</summary>
public enum eSafeAreaType
{
    IPHONE_X_TALL = 0,
    IPHONE_X_WIDE = 1,
}

/// <summary>Lets the game believe that it runs on a telephone with a notch, and draws one.</summary>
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
