namespace Vell.Arena;

public sealed class OnParticleDespawned : ParticleCountDispatcher
{
    protected override bool Concerns(int change) => change < 0;
}
