namespace Vell.Arena;

/// <summary>A place for what a shot shows for one of its aliens.</summary>
public sealed class ShotContext(Transform context) : ILeftTorkShotContext, IRightTorkShotContext
{
    public Transform Context => context;
}
