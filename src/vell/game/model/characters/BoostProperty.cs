namespace Vell.Game.Model;

/// <summary>Something about a boost that grows with its level: the curve leads from the first level to the last.</summary>
public sealed class BoostProperty
{
    public string Id = "";

    /// <summary>Texts that say what each level does, without their number: "often" stands for often_1 and so on. None: its power in words.</summary>
    public string LevelTextID = "";
    public Curve ProgressionCurve = Curve.Line(0, 0, 1, 1);
}
