namespace Vell.Game.BattleUi;

/// <summary>The piece of the overlay over one cell.</summary>
public sealed class OverlayGridSingleCell : Component
{
    [Authored] public CanvasGroup canvasGroup = null!;

    public UIRect rectTransform => Object.GetOrCreateRect();

    public void SetState(bool covers) => canvasGroup.Alpha = covers ? 1 : 0;
}
