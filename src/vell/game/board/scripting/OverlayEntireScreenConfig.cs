using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Menu;

namespace Vell.Game.Board;

/// <summary>Covers the whole screen while it is enabled.</summary>
public sealed class OverlayEntireScreenConfig : LensConfig
{
    [Inject] readonly OverlayEntireScreen overlayEntireScreen = null!;

    protected override Lens Request() => overlayEntireScreen.RequestLens();
}
