/*
 * Holds a weapon's star tier, level and XP as observable values, which the owning instance
 * subscribes to in order to save changes.
 */
using Kestra.Vantrel.Util;

namespace Vell.Game.Model;

public interface IEquipmentProgress
{
    IDiscernibleValue<int> StarTier { get; }
    IDiscernibleValue<int> Level { get; }
    IDiscernibleValue<int> XP { get; }
}

public sealed class MutableEquipmentProgress(int starTier, int level, int xp) : IEquipmentProgress
{
    public DiscernibleStruct<int> StarTier { get; } = new(starTier);
    public DiscernibleStruct<int> Level { get; } = new(level);
    public DiscernibleStruct<int> XP { get; } = new(xp);

    /// <summary>
    /// The explicit versions return the same objects as the public properties, so subscribers on
    /// either side see the same changes.
    /// </summary>
    IDiscernibleValue<int> IEquipmentProgress.StarTier => StarTier;
    IDiscernibleValue<int> IEquipmentProgress.Level => Level;
    IDiscernibleValue<int> IEquipmentProgress.XP => XP;
}
