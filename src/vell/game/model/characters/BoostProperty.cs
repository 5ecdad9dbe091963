namespace Vell.Game.Model;

/// <summary>Something about a boost that grows with its level: the curve leads from the first level to the last.</summary>
public sealed class BoostProperty
{
    public string Id = "";
    public Curve ProgressionCurve = Curve.Line(0, 0, 1, 1);
}
