/*
 * Holds a lens from MultiTouchService while the component is enabled, so its priority and setting
 * apply only during that time.
 */
using Kestra.Vantrel.Util.Lenses;

namespace Vell.App;

/// <summary>Allows several fingers, or only one, while it is enabled.</summary>
public sealed class MultiTouchConfig : VantrelInitializableBehaviour
{
    [Authored] public int priority;
    [Authored] public bool multiTouchActive;
    [Inject] readonly MultiTouchService multiTouchService = null!;

    Lens? lens;

    protected override void Initialized()
    {
        if (IsActiveAndEnabled) InitializedThenEnabled();
    }

    protected override void InitializedThenEnabled()
    {
        // Without this, a second call would overwrite the field and leave the earlier lens
        // unreleased.
        LensUtilities.FlushLens(ref lens);
        lens = multiTouchService.RequestLens(priority, multiTouchActive);
    }

    protected override void Deactivated() => LensUtilities.FlushLens(ref lens);
}
