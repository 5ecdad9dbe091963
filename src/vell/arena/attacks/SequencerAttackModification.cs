namespace Vell.Arena;

/// <summary>Runs the responses on its object with every attack that passes the filter.</summary>
public sealed class SequencerAttackModification : Component
{
    [Inject] readonly AttackSequenceProcessor attackSequenceProcessor = null!;

    [Authored] public AttackFilter Filter = null!;

    protected override void Activated() => attackSequenceProcessor.OnRunAttack += Schedule;
    protected override void Deactivated() => attackSequenceProcessor.OnRunAttack -= Schedule;

    void Schedule(AttackSequenceEvent attack)
    {
        if (Filter.Filter(attack.AttackInstance).Any()) attack.ScheduleSequence(Object);
    }
}
