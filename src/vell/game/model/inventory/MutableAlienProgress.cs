/*
 * Holds an alien's star tier, level, XP and archetype as observable values.
 * MutableInventoryAlienInstance changes them through the class and shows them to others through
 * the interface.
 */
using Kestra.Vantrel.Util;

namespace Vell.Game.Model;

public interface IAlienProgress
{
    IDiscernibleValue<int> StarTier { get; }
    IDiscernibleValue<int> Level { get; }
    IDiscernibleValue<int> XP { get; }
    IDiscernibleValue<string> ArchetypeId { get; }
}

/// <summary>The progress of an owned alien.</summary>
public sealed class MutableAlienProgress(int starTier, int level, int xp, string? archetypeId) : IAlienProgress
{
    public DiscernibleStruct<int> StarTier { get; } = new(starTier);
    public DiscernibleStruct<int> Level { get; } = new(level);
    public DiscernibleStruct<int> XP { get; } = new(xp);
    public DiscernibleClass<string> ArchetypeId { get; } = new(archetypeId);

    /// <summary>
    /// Implemented explicitly because the public properties have the concrete types, and C# doesn't
    /// let those satisfy the interface's property types.
    /// </summary>
    IDiscernibleValue<int> IAlienProgress.StarTier => StarTier;
    IDiscernibleValue<int> IAlienProgress.Level => Level;
    IDiscernibleValue<int> IAlienProgress.XP => XP;
    IDiscernibleValue<string> IAlienProgress.ArchetypeId => ArchetypeId;
}
