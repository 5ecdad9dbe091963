using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>Configures the game HUD while this component is enabled.</summary>
public sealed class GameHUDConfig : LensConfig
{
    [Authored] public int Priority;
    [Authored] public bool IsVisible = true;
    [Authored] public bool IsInteractable = true;

    [Inject] readonly GameHud GameHud = null!;

    protected override Lens Request() => GameHud.RequestLens(Priority, IsVisible, IsInteractable);
}
