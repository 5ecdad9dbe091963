using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

/// <summary>Adds power to the attack that it responds to. Without such an attack, it makes its own and waits for it.</summary>
public abstract class AttackResponder : Component, IQueueSegmentCreator
{
    [Inject] readonly AttackSequenceProcessor attackSequenceProcessor = null!;
    [Inject] protected CombatTorkInstance tork = null!;

    /// <summary>Whether many tiles count less than their number, as in attacks from the board.</summary>
    [Authored] public bool applyDamageFalloff;

    public IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) =>
        DeferredQueueSegment.FromPromise(Attack, "PerformAttackSegment", QueueSegmentInfo.Default, extras);

    protected abstract void AddPower(MutableAttackInstance attack);

    IPromise Attack(IVantrelWrapper? payload)
    {
        if (payload != null && payload.TryResolve<MutableAttackInstance>(out var existingAttack, optional: true))
        {
            AddPower(existingAttack);
            return new Deferred().Resolve();
        }
        var attack = new MutableAttackInstance();
        AddPower(attack);
        return attackSequenceProcessor.PerformAttack(attack, applyDamageFalloff);
    }
}
