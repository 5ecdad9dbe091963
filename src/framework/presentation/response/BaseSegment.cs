using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.Presentation;

/// <summary>A segment (a step of the game's presentation that takes time) with a payload (Extras) and the settings of a <see cref="QueueSegmentInfo"/>.</summary>
public abstract class BaseSegment(QueueSegmentInfo info) : IQueueSegment
{
    public abstract string SegmentName { get; }
    public abstract IPromise SegmentFinished { get; }

    public IVantrelWrapper? Extras { get; set; }
    public virtual bool CheckPoint { get; set; } = info.CheckPoint;
    public virtual bool Disposable { get; set; } = info.Disposable;
    public virtual int Priority { get; set; } = info.Priority;
    public virtual DiscernibleStruct<bool> IsInterruptable { get; set; } = new(info.Interruptable);

    IDiscernibleValue<bool> IQueueSegment.IsInterruptable => IsInterruptable;

    public abstract void StartSegment();
    public abstract void StopSegment();
    public virtual void RegenerateSegment() { }
}
