namespace Vell.Arena;

/// <summary>Compares the number of particles from frame to frame. Derived classes decide which changes dispatch.</summary>
public abstract class ParticleCountDispatcher : BaseDispatcher
{
    [Authored] public ParticleSystem _particleSystem = null!;

    int numberOfParticles;

    protected override void Frame()
    {
        int previousCount = numberOfParticles;
        numberOfParticles = _particleSystem.LiveCount;
        if (ShouldDispatch(numberOfParticles - previousCount)) Dispatch();
    }

    protected abstract bool ShouldDispatch(int change);
}
