using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>Its wish about the game HUD holds while it is enabled.</summary>
public sealed class GameHUDConfig : LensConfig
{
    [Authored] public int Priority;
    [Authored] public bool IsVisible = true;
    [Authored] public bool IsInteractable = true;

    [Inject] readonly GameHud GameHud = null!;

    protected override Lens Request() => GameHud.RequestLens(Priority, IsVisible, IsInteractable);
}
