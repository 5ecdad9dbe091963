namespace Vell.Arena;

public sealed class OnNewParticleSpawned : ParticleCountDispatcher
{
    protected override bool Concerns(int change) => change > 0;
}
