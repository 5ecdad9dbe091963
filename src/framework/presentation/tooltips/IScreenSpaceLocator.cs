namespace Vell.Framework.Presentation;

public interface IScreenSpaceLocator
{
    /// <summary>In pixels of the screen.</summary>
    Vector2 ScreenPosition { get; }
}
