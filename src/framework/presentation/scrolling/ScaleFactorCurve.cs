namespace Vell.Framework.Presentation;

/// <summary>Defines how the user interface is scaled depending on the screen's physical height.</summary>
public sealed class ScaleFactorCurve : Asset
{
    /// <summary>Maps the screen's height in inches to a scale factor.</summary>
    public Curve ScaleFactorByHeightInches = Curve.Line(0, 1, 1, 1);
}
