namespace Vell.App.Debug;

/// <summary>On a page: what it opened stands on a screen of its own, but goes with the page.</summary>
sealed class PageWindow : Component
{
    public SceneObject? Window;

    protected override void Destroyed()
    {
        if (Window.IsAlive()) Window.Destroy();
    }
}
