using Kestra.Vantrel;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Framework.Presentation;

/// <summary>Holds a lens for as long as it is enabled.</summary>
public abstract class LensConfig : VantrelInitializableBehaviour
{
    Lens? lens;

    /// <summary>Creates the lens. Returns null if there is nothing to influence.</summary>
    protected abstract Lens? Request();

    protected override void InitializedThenEnabled() => lens ??= Request();

    protected override void Deactivated() => LensUtilities.FlushLens(ref lens);
}
