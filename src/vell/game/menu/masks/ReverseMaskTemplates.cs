/*
 * Builds the two templates that the container's factory copies: a mask whose size of 100 by 100 is
 * replaced in Setup, and a canvas whose overlay becomes the parent of the masks.
 */
namespace Vell.Game.Menu;

static class ReverseMaskTemplates
{
    [Template(ReverseMask.Template)]
    static void Mask(TemplateNode node)
    {
        node.Rect(Anchor.Center, 0, 0, 100, 100);
        node.Highlight();
        node.Add<ReverseMask>();
    }

    [Template(ReverseMaskContainer.Template)]
    static void Container(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Hints);
        var overlay = node.Child("Night").Fill().Add<ReverseMaskOverlay>(overlay => overlay.Color = Palette.Night.WithAlpha(.65f));
        node.Add<ReverseMaskContainer>(container => container.overlay = overlay);
    }
}
