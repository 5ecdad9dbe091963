using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Menu;

/// <summary>A screen in front of others.</summary>
public interface IDepthPanel : IPanel
{
    /// <summary>Raised when this screen has removed an element from the list from which it was opened.</summary>
    event Action? OnSelectionListModification;

    /// <summary>Shows or hides the screen. The promise resolves when it has appeared or disappeared, or when the next call replaces this one.</summary>
    IPromise SetActive(bool setTo);

    /// <summary>Called when the player goes back.</summary>
    void Cancel();
}
