namespace Vell.Arena;

/// <summary>The parent for everything that a shot shows for one of its aliens.</summary>
public sealed class ShotContext(Transform context) : ILeftTorkShotContext, IRightTorkShotContext
{
    public Transform Context => context;
}
