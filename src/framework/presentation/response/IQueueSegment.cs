using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.Presentation;

public interface IQueueSegmentLifetime
{
    /// <summary>Settles once, when the segment is done.</summary>
    IPromise SegmentFinished { get; }
}

/// <summary>A piece of presentation that takes time and is played by a queue or a run of responses.</summary>
public interface IQueueSegment : IQueueSegmentLifetime
{
    /// <summary>For the log.</summary>
    string SegmentName { get; }

    /// <summary>What the queue shows of this segment to those who look into it.</summary>
    IVantrelWrapper? Extras { get; }

    void StopSegment();
    void StartSegment();

    /// <summary>Makes a stopped segment ready for another start.</summary>
    void RegenerateSegment();

    /// <summary>Whether a waiting segment of higher priority may take its place; may change while it runs.</summary>
    IDiscernibleValue<bool> IsInterruptable { get; }

    /// <summary>Its end makes the queue forget what it has played so far.</summary>
    bool CheckPoint { get; }

    /// <summary>Dropped when interrupted, instead of being played again.</summary>
    bool Disposable { get; }

    /// <summary>Higher plays earlier.</summary>
    int Priority { get; }
}

/// <summary>A segment that others may end.</summary>
public interface IFinishableQueueSegment : IQueueSegment
{
    void FinishSegment();
}
