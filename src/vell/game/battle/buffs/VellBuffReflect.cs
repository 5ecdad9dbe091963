using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Battle;

/// <summary>Sends shots back to the side that fired them.</summary>
public sealed class VellBuffReflect : VellBuffEffect
{
    Lens? ReflectLens;

    protected override void Initialized()
    {
        base.Initialized();
        ReflectLens = Fighter.ReflectingLensManager.CreateLens();
    }

    protected override void Destroyed() => LensUtilities.FlushLens(ref ReflectLens);
}
