using Kestra.Vantrel.Util;

namespace Vell.Game.Model;

/// <summary>How far a piece of battle gear has come that nobody owns; it stays as it is.</summary>
public sealed class EquipmentProgress(int starTier, int level, int xp) : IEquipmentProgress
{
    public IDiscernibleValue<int> StarTier { get; } = new DiscernibleStruct<int>(starTier);
    public IDiscernibleValue<int> Level { get; } = new DiscernibleStruct<int>(level);
    public IDiscernibleValue<int> XP { get; } = new DiscernibleStruct<int>(xp);
}
