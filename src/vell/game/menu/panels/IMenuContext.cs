namespace Vell.Game.Menu;

/// <summary>A screen that determines what the panels opened from it may offer.</summary>
public interface IMenuContext
{
    /// <summary>Whether the player can only select elements there, without opening the pages about them.</summary>
    bool SelectionPanelDisableInfoButton { get; }

    /// <summary>Whether the background must be darkened behind the cards of a list.</summary>
    bool SelectionPanelNeedsShade { get; }
}
