using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.Presentation;

public interface IQueueSegmentLifetime
{
    /// <summary>Settles once, when the segment is done.</summary>
    IPromise SegmentFinished { get; }
}

/// <summary>A step of the game's presentation that takes time. It is played by a queue or as one of an object's responses.</summary>
public interface IQueueSegment : IQueueSegmentLifetime
{
    /// <summary>For the log.</summary>
    string SegmentName { get; }

    /// <summary>A payload of values of any type, which observers of the queue can look up.</summary>
    IVantrelWrapper? Extras { get; }

    void StopSegment();
    void StartSegment();

    /// <summary>Prepares a stopped segment for another start.</summary>
    void RegenerateSegment();

    /// <summary>Whether a waiting segment with a higher priority may interrupt this one. May change while the segment is playing.</summary>
    IDiscernibleValue<bool> IsInterruptable { get; }

    /// <summary>Whether the queue forgets all segments that it has played so far when this one ends, so that they can't be repeated.</summary>
    bool CheckPoint { get; }

    /// <summary>Whether the segment is dropped if it is interrupted. Otherwise, it is played again.</summary>
    bool Disposable { get; }

    /// <summary>Segments with a higher priority are played first.</summary>
    int Priority { get; }
}

/// <summary>A segment that other code can finish.</summary>
public interface IFinishableQueueSegment : IQueueSegment
{
    void FinishSegment();
}
