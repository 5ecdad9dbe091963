/*
 * Dispatches once in a frame whose particle count is below the previous one.
 */
namespace Vell.Arena;

public sealed class OnParticleDespawned : ParticleCountDispatcher
{
    protected override bool ShouldDispatch(int change) => change < 0;
}
