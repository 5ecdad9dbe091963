namespace Vell.Game.Menu;

/// <summary>A screen that says what others may offer that open from it.</summary>
public interface IMenuContext
{
    /// <summary>Whether the player can only choose there, and not look closer.</summary>
    bool SelectionPanelDisableInfoButton { get; }

    /// <summary>Whether what lies behind would shine between the cards of a list.</summary>
    bool SelectionPanelNeedsShade { get; }
}
