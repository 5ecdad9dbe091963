namespace Vell.App.Debug;

/// <summary>Destroys a window together with the page that opened it, as the window isn't a child of the page.</summary>
sealed class PageWindow : Component
{
    public SceneObject? Window;

    protected override void Destroyed()
    {
        if (Window.IsAlive()) Window.Destroy();
    }
}
