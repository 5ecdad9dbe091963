using Kestra.Vantrel.Util;
using Vell.Game.Board;

namespace Vell.Arena;

/// <summary>A queue of the attacks that a team has gathered, in the order in which they will be made.</summary>
public interface IAttackRhythmSystem
{
    event Action AttackAdded;

    /// <summary>Raised when an attack is dequeued or the queue is cleared.</summary>
    event Action AttackRemoved;

    IDiscernibleValue<int> AttacksInQueue { get; }

    /// <summary>Whether so many tiles of one type are waiting that further ones add less power.</summary>
    bool AtMaxAttack { get; }
    int GetNumberOfAttacks(TorkSequenceType torkSequenceType);

    /// <summary>Returns the number of waiting tiles of a type. The damage that they do is only calculated in the attack.</summary>
    int GetAmountOfDamage(TorkSequenceType torkSequenceType);

    /// <summary>Throws if the queue is empty.</summary>
    TorkSequence DequeueAttack();
    bool PeekAttack(out TorkSequence attack);
    void ClearAllAttacks();
    void AddAttack(TorkSequenceType torkSequenceType, int tiles, ITileDataInfo? extraInfo);

    /// <summary>Returns an icon for every three tiles of a type. A remainder fills the last icon in part.</summary>
    IEnumerable<QueueSegmentVisualInstance> GetQueueVisualizer();
}
