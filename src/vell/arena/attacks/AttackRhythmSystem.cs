using Kestra.Vantrel.Util;
using Vell.Game.Board;

namespace Vell.Arena;

/// <summary>A queue of the attacks that a team has gathered, in the order in which they will be made: all of one type, then those of the next.</summary>
public sealed class AttackRhythmSystem(TorkSequenceComparer torkSequenceComparer) : IAttackRhythmSystem
{
    const int TilesPerIcon = 3;

    readonly List<TorkSequence> attackQueue = [];
    readonly Dictionary<TorkSequenceType, List<Guid>> idsByType = [];
    readonly DiscernibleStruct<int> attacksInQueue = new();

    public event Action AttackAdded = () => { };
    public event Action AttackRemoved = () => { };

    public IDiscernibleValue<int> AttacksInQueue => attacksInQueue;
    public bool AtMaxAttack => attackQueue.Exists(attack => GetAmountOfDamage(attack.torkSequenceType) >= AttackSequenceProcessor.FullPower);

    public int GetNumberOfAttacks(TorkSequenceType torkSequenceType) => AttacksOfType(torkSequenceType).Count();

    public int GetAmountOfDamage(TorkSequenceType torkSequenceType) => AttacksOfType(torkSequenceType).Sum(static attack => attack.tiles);

    public void AddAttack(TorkSequenceType torkSequenceType, int tiles, ITileDataInfo? extraInfo)
    {
        if (torkSequenceType == TorkSequenceType.None) return;
        var attack = new TorkSequence(torkSequenceType, tiles, extraInfo);
        // Inserted behind all attacks of the same type, so that these stay in the order in which they were added.
        int index = attackQueue.FindIndex(other => torkSequenceComparer.Compare(attack, other) < 0);
        attackQueue.Insert(index < 0 ? attackQueue.Count : index, attack);
        World.Current.Notify(AttackAdded);
        attacksInQueue.UpdateValue(attackQueue.Count);
    }

    public bool PeekAttack(out TorkSequence attack)
    {
        attack = attackQueue.FirstOrDefault();
        return attackQueue.Count > 0;
    }

    public TorkSequence DequeueAttack()
    {
        var attack = attackQueue[0];
        attackQueue.RemoveAt(0);
        attacksInQueue.UpdateValue(attackQueue.Count);
        World.Current.Notify(AttackRemoved);
        return attack;
    }

    public void ClearAllAttacks()
    {
        attackQueue.Clear();
        attacksInQueue.UpdateValue(0);
        World.Current.Notify(AttackRemoved);
    }

    public IEnumerable<QueueSegmentVisualInstance> GetQueueVisualizer()
    {
        foreach (var group in attackQueue.GroupBy(static attack => attack.torkSequenceType))
        {
            int total = group.Sum(static attack => attack.tiles);
            int remainder = total % TilesPerIcon;
            int iconCount = total / TilesPerIcon + (remainder > 0 ? 1 : 0);
            var ids = GetIconIds(group.Key, iconCount);
            var visual = new QueueSegmentVisual { SequenceType = group.Key };
            // Counts down, so that the icon that is filled in part comes last.
            for (int i = iconCount - 1; i >= 0; i--)
                yield return new(visual, ids[i], i == 0 && remainder > 0 ? remainder / (decimal)TilesPerIcon : 1);
        }
    }

    /// <summary>Returns the identifiers of a type's icons. An icon keeps its identifier while others are added and removed.</summary>
    List<Guid> GetIconIds(TorkSequenceType type, int count)
    {
        if (!idsByType.TryGetValue(type, out var ids)) idsByType.Add(type, ids = []);
        while (ids.Count < count) ids.Add(Guid.NewGuid());
        return ids;
    }

    IEnumerable<TorkSequence> AttacksOfType(TorkSequenceType type) => attackQueue.Where(attack => attack.torkSequenceType == type);
}
