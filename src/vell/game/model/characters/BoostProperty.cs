namespace Vell.Game.Model;

/// <summary>A value of a boost that grows with its level. The curve runs from no level (0) to the highest (1).</summary>
public sealed class BoostProperty
{
    public string Id = "";

    /// <summary>The key of the texts that describe each level, without the level's number: "often" stands for "often_1" and so on.</summary>
    public string LevelTextID = "";

    /// <summary>
    /// The value at the highest level, for texts that show it as a number. If neither this nor the text key is set, the power is described in words.
    /// </summary>
    public int Amount;
    public Curve ProgressionCurve = Curve.Line(0, 0, 1, 1);
}
