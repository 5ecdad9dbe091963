namespace Vell.Arena;

/// <summary>Adds defence against a type of attack, more for heroes of a higher level.</summary>
public sealed class ShieldDamageCreator : Component, IQueueSegmentCreator
{
    [Inject] readonly CombatCharacterInstance characterInstance = null!;
    [Inject] readonly DefenceSystem defence = null!;

    [Authored] public int baseAmount;
    [Authored] public float levelScaling;
    [Authored] public TorkSequenceType damageType;

    public IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) =>
        new ShieldDamageSegment(characterInstance, defence, damageType, baseAmount, levelScaling);
}
