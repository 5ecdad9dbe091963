namespace Vell.Game.Model;

/// <summary>Something about a boost that grows with its level: the curve leads from no level (0) to the highest (1).</summary>
public sealed class BoostProperty
{
    public string Id = "";

    /// <summary>Texts that say what each level does, without their number: "often" stands for often_1 and so on.</summary>
    public string LevelTextID = "";

    /// <summary>What the highest level gives, for texts that say it in numbers. With neither of the two they say its power in words.</summary>
    public int Amount;
    public Curve ProgressionCurve = Curve.Line(0, 0, 1, 1);
}
