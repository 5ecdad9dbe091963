using Kestra.Vantrel.Util;
using Vell.Game.Board;

namespace Vell.Arena;

/// <summary>The attacks that a team has gathered, in the order in which they will be made.</summary>
public interface IAttackRhythmSystem
{
    event Action AttackAdded;

    /// <summary>One was taken, or all are gone.</summary>
    event Action AttackRemoved;

    IDiscernibleValue<int> AttacksInQueue { get; }

    /// <summary>So many tiles of a kind wait that more of them add less and less.</summary>
    bool AtMaxAttack { get; }
    int GetNumberOfAttacks(TorkSequenceType torkSequenceType);

    /// <summary>In tiles.</summary>
    int GetAmountOfDamage(TorkSequenceType torkSequenceType);

    /// <summary>There must be one.</summary>
    TorkSequence DequeueAttack();
    bool PeekAttack(out TorkSequence attack);
    void ClearAllAttacks();
    void AddAttack(TorkSequenceType torkSequenceType, int tiles, ITileDataInfo? extraInfo);

    /// <summary>An icon for every three tiles of a type; what is left over fills the last one in part.</summary>
    IEnumerable<QueueSegmentVisualInstance> GetQueueVisualizer();
}
