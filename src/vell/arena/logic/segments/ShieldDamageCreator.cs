namespace Vell.Arena;

public sealed class ShieldDamageCreator : Component, IQueueSegmentCreator
{
    [Inject] readonly CombatCharacterInstance characterInstance = null!;
    [Inject] readonly DefenceSystem defense = null!;

    [Authored] public int baseAmount;
    [Authored] public float levelScaling;
    [Authored] public TorkSequenceType damageType;

    public IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) =>
        new ShieldDamageSegment(characterInstance, defense, damageType, baseAmount, levelScaling);
}
