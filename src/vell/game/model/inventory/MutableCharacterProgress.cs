using Kestra.Vantrel.Util;

namespace Vell.Game.Model;

public interface ICharacterProgress
{
    IDiscernibleValue<int> StarTier { get; }
    IDiscernibleValue<int> Level { get; }
    IDiscernibleValue<int> XP { get; }

    /// <summary>The level of each boost slot; 0 is a slot that was never improved.</summary>
    IReadOnlyList<IDiscernibleValue<int>> BoostSlots { get; }
}

/// <summary>The progress of a hero.</summary>
public sealed class MutableCharacterProgress : ICharacterProgress
{
    /// <param name="boostSlotProgresses">Slots without an entry start at 0. Surplus entries are ignored.</param>
    public MutableCharacterProgress(int starTier, int level, int xp, IEnumerable<int>? boostSlotProgresses)
    {
        (StarTier, Level, XP) = (new(starTier), new(level), new(xp));
        int[] levels = [.. (boostSlotProgresses ?? []).Take(MutableInventoryCharacterInstance.kNumBoostSlots)];
        BoostSlots = [.. Enumerable.Range(0, MutableInventoryCharacterInstance.kNumBoostSlots)
            .Select(slot => new DiscernibleStruct<int>(levels.ElementAtOrDefault(slot)))];
    }

    public DiscernibleStruct<int> StarTier { get; }
    public DiscernibleStruct<int> Level { get; }
    public DiscernibleStruct<int> XP { get; }
    public IReadOnlyList<DiscernibleStruct<int>> BoostSlots { get; }

    IDiscernibleValue<int> ICharacterProgress.StarTier => StarTier;
    IDiscernibleValue<int> ICharacterProgress.Level => Level;
    IDiscernibleValue<int> ICharacterProgress.XP => XP;
    IReadOnlyList<IDiscernibleValue<int>> ICharacterProgress.BoostSlots => BoostSlots;
}
