/*
 * Creates the world's physics on first access and keeps it.
 */
namespace Vell.Engine;

public sealed partial class World
{
    PhysicsSpace? physics;

    public PhysicsSpace Physics => physics ??= new();
}
