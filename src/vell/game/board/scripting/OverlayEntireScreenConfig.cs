using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Menu;

namespace Vell.Game.Board;

/// <summary>Covers the whole screen while it is enabled.</summary>
public sealed class OverlayEntireScreenConfig : VantrelInitializableBehaviour
{
    [Inject] readonly OverlayEntireScreen overlayEntireScreen = null!;

    Lens? overlayLens;

    protected override void Initialized()
    {
        if (IsActiveAndEnabled) InitializedThenEnabled();
    }

    protected override void InitializedThenEnabled() => overlayLens ??= overlayEntireScreen.RequestLens();

    protected override void Deactivated() => LensUtilities.FlushLens(ref overlayLens);
}
