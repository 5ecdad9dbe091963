/*
 * Holds a lens of the fighter's SilenceLensManager from initialization until the component is
 * destroyed.
 */
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Battle;

/// <summary>Keeps the computer from charging abilities.</summary>
public sealed class VellBuffSilence : VellBuffEffect
{
    Lens? silenceLens;

    protected override void Initialized()
    {
        // Sets Fighter, which the next line reads.
        base.Initialized();
        silenceLens = Fighter.SilenceLensManager.CreateLens();
    }

    protected override void Destroyed() => LensUtilities.FlushLens(ref silenceLens);
}
