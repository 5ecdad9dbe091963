using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

/// <summary>The particles may continue after the step has ended.</summary>
public sealed class OnActionQueueParticleSystemPlay : QueueableStep
{
    [Authored] internal UIParticles particles = null!;
    [Authored] internal float secondsBeforeFinish = 1;

    protected override string Label => "particles";

    protected override IPromise Run()
    {
        particles.Play();
        return Wait(secondsBeforeFinish);
    }
}
