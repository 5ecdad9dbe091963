using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>A screen of the menu in front of which others can open: a tab, or a panel in front of one.</summary>
public interface IPanel
{
    event Action? OnFullyInSequence;

    /// <summary>Moves the panel aside until the lens is finished.</summary>
    ILens RequestSequenceLens();

    /// <summary>Moves the panel into the background behind another one, or brings it back.</summary>
    void SetDive(bool setTo);
    bool IsFullyActive();
}
