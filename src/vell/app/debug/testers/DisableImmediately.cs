namespace Vell.App.Debug;

/// <summary>For what a scene holds only while it is put together: it is gone before anything begins.</summary>
public sealed class DisableImmediately : Component
{
    protected override void Created()
    {
        Object.SetActive(false);
        Object.Destroy();
    }
}
