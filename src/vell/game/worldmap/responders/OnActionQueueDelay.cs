/*
 * Holds up the queue for an authored time, half a second by default.
 */
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

public sealed class OnActionQueueDelay : QueueableStep
{
    [Authored] internal float delayInSeconds = .5f;

    protected override string Label => "delay";

    protected override IPromise Run() => Wait(delayInSeconds);
}
