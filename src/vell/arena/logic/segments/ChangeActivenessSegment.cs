using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

/// <summary>
/// Switches logic on or off, and waits until it has visibly appeared or disappeared. It is a checkpoint: a queue that goes back to repeat its
/// segments goes back no further than to the end of this one.
/// </summary>
public sealed class ChangeActivenessSegment(SceneObject targetObject, bool doEnable, int priority)
    : BaseSegment(new(Interruptable: false, CheckPoint: true, Disposable: false, priority))
{
    readonly Deferred isFinished = new();

    public override string SegmentName => "EnableDisableSegment";
    public override IPromise SegmentFinished => isFinished;

    public override void StartSegment() => CombatLogicActivenessUtility.ChangeCombatLogicActiveness(targetObject, doEnable)
        .Done(() => isFinished.Resolve()).Fail(error => isFinished.Reject(error));

    public override void StopSegment() { }
}
