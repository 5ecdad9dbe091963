/*
 * Wraps a star tier, level, experience and archetype id in the value types that IAlienProgress
 * asks for, so that an alien made from base data can be read like one from the inventory.
 */
using Kestra.Vantrel.Util;

namespace Vell.Game.Model;

/// <summary>The fixed progress of an alien that nobody owns.</summary>
public sealed class AlienProgress(int starTier, int level, int xp, string archetypeId) : IAlienProgress
{
    public IDiscernibleValue<int> StarTier { get; } = new DiscernibleStruct<int>(starTier);
    public IDiscernibleValue<int> Level { get; } = new DiscernibleStruct<int>(level);
    public IDiscernibleValue<int> XP { get; } = new DiscernibleStruct<int>(xp);
    public IDiscernibleValue<string> ArchetypeId { get; } = new DiscernibleClass<string>(archetypeId);
}
