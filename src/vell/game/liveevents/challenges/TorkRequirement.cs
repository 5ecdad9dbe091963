/*
 * Tests a tork against up to five independent conditions, each with its own switch. Accepts
 * requires all the switched-on conditions to hold and skips the others whatever their values are,
 * so with every switch off any tork passes.
 */
using Vell.Game.Battle;

namespace Vell.Game.LiveEvents;

/// <summary>Selects the aliens that count for a challenge. Level and tier ranges are inclusive.</summary>
public sealed class TorkRequirement
{
    public bool UseSpecificTork;
    public string TorkId = "";
    public bool UseSpecificType;
    public string TypeId = "";
    public bool UseSpecificTorkTag;
    public AlienTag? alienTag;
    public bool RequireSpecificLevel;
    public int MinimumTorkLevel;
    public int MaximumTorkLevel = 999;
    public bool RequireSpecificTier;
    public int MinimumTierLevel;
    public int MaximumTierLevel = 99;

    public bool Accepts(ITorkDataInfo tork)
    {
        var alien = tork.Representation.AlienBase;
        // With the tag switch on but no tag set, nothing passes. An alien without a type fails the
        // type condition instead of throwing.
        return (!UseSpecificTork || alien.BaseID == TorkId)
            && (!UseSpecificType || alien.AlienType?.AlienTypeId == TypeId)
            && (!UseSpecificTorkTag || alienTag != null && alien.AlienTags.Contains(alienTag))
            && (!RequireSpecificLevel || IsWithin(tork.Progress.Level.Current, MinimumTorkLevel, MaximumTorkLevel))
            && (!RequireSpecificTier || IsWithin(tork.Progress.StarTier.Current, MinimumTierLevel, MaximumTierLevel));
    }

    /// <summary>
    /// Both ends count: 5 lies within 5 to 5. A minimum above the maximum accepts nothing.
    /// </summary>
    static bool IsWithin(int value, int min, int max) => value >= min && value <= max;
}
