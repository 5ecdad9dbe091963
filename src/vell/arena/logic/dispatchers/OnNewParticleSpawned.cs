/*
 * Dispatches once in a frame whose particle count is above the previous one.
 */
namespace Vell.Arena;

public sealed class OnNewParticleSpawned : ParticleCountDispatcher
{
    protected override bool ShouldDispatch(int change) => change > 0;
}
