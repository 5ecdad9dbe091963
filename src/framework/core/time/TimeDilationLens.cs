using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.Util;

/// <summary>A request for another speed. Its holder writes the configuration right away: untouched, it stops time.</summary>
public class TimeDilationLens : Lens
{
    public TimeDilationConfig Config;
}
