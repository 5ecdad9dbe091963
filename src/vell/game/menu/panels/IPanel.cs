using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>A screen of the menu in front of which others can open: a tab, or a panel in front of one.</summary>
public interface IPanel
{
    /// <summary>Raised each time the panel has completely disappeared because of <see cref="RequestSequenceLens"/>, but not when it is back.</summary>
    event Action? OnFullyInSequence;

    /// <summary>Hides the panel until the lens is finished, for example while a reward is shown.</summary>
    ILens RequestSequenceLens();

    /// <summary>Moves the panel into the background behind another one, or brings it back.</summary>
    void SetDive(bool setTo);
    bool IsFullyActive();
}
