namespace Vell.Arena;

/// <summary>Waits for a time that depends on the configured pace of the fight.</summary>
public sealed class ResponderCombatDelay : Component, IQueueSegmentCreator
{
    [Inject] readonly GameConstantsScriptable constants = null!;

    [Authored] public float DelayPercent = 1;

    public IQueueSegment RequestQueueSegment(IVantrelWrapper? extras)
    {
        var pace = constants.CombatConstantsScriptable;
        float delay = float.Lerp(pace.MaxBaseCombatDelay, pace.MinBaseCombatDelay, Math.Clamp(pace.CombatSpeed, 0, 1));
        return new DelaySegment(this, delay * DelayPercent, QueueSegmentInfo.Default);
    }
}
