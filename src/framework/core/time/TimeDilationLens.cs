using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.Util;

/// <summary>A request for another speed of game time. Set <see cref="Config"/> right away: its initial value stops time.</summary>
public class TimeDilationLens : Lens
{
    public TimeDilationConfig Config;
}
