using Kestra.Vantrel.Util.Lenses;

namespace Vell.Framework.Presentation;

/// <summary>Asks for animations to run at a multiple of their speed. Of several lenses, the one with the highest priority applies.</summary>
public sealed class AnimationSpeedLens : Lens
{
    public int Priority;
    public float SpeedMultiplier;
}
