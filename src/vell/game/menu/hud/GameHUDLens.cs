using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>A wish about the game HUD; the highest priority counts.</summary>
public sealed class GameHUDLens : Lens
{
    public int Priority { get; set; } = -1;
    public bool IsVisible { get; set; } = true;
    public bool IsInteractable { get; set; } = true;
}
