namespace Vell.App.Debug;

/// <summary>Destroys an object that a scene holds only while it is being built, before anything starts.</summary>
public sealed class DisableImmediately : Component
{
    protected override void Created()
    {
        Object.SetActive(false);
        Object.Destroy();
    }
}
