namespace Vell.Framework.Presentation;

/// <summary>How much larger things are shown on higher screens.</summary>
public sealed class ScaleFactorCurve : Asset
{
    /// <summary>From the height of the screen in inches to a factor.</summary>
    public Curve ScaleFactorByHeightInches = Curve.Line(0, 1, 1, 1);
}
