using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>A request to show, hide or disable the game HUD. The lens with the highest priority decides.</summary>
public sealed class GameHUDLens : Lens
{
    public int Priority { get; set; } = -1;
    public bool IsVisible { get; set; } = true;
    public bool IsInteractable { get; set; } = true;
}
