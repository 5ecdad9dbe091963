using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Menu;

/// <summary>A screen in front of others.</summary>
public interface IDepthPanel : IPanel
{
    /// <summary>The screen took something out of the list that it was opened from.</summary>
    event Action? OnSelectionListModification;

    /// <summary>The promise resolves when the panel has arrived or left.</summary>
    IPromise SetActive(bool setTo);

    /// <summary>The player goes back.</summary>
    void Cancel();
}
