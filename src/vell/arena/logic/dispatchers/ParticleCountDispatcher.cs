namespace Vell.Arena;

/// <summary>Watches how many particles there are from frame to frame.</summary>
public abstract class ParticleCountDispatcher : BaseDispatcher
{
    [Authored] public ParticleSystem _particleSystem = null!;

    int numberOfParticles;

    protected override void Frame()
    {
        int before = numberOfParticles;
        numberOfParticles = _particleSystem.LiveCount;
        if (ShouldDispatch(numberOfParticles - before)) Dispatch();
    }

    protected abstract bool ShouldDispatch(int change);
}
