using Kestra.Vantrel.Util;

namespace Vell.Game.Model;

/// <summary>The fixed progress of a piece of equipment that nobody owns.</summary>
public sealed class EquipmentProgress(int starTier, int level, int xp) : IEquipmentProgress
{
    public IDiscernibleValue<int> StarTier { get; } = new DiscernibleStruct<int>(starTier);
    public IDiscernibleValue<int> Level { get; } = new DiscernibleStruct<int>(level);
    public IDiscernibleValue<int> XP { get; } = new DiscernibleStruct<int>(xp);
}
