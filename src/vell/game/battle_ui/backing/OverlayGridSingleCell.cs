namespace Vell.Game.BattleUi;

/// <summary>The part of an <see cref="OverlayGrid"/> that darkens one cell of the board.</summary>
public sealed class OverlayGridSingleCell : Component
{
    [Authored] public CanvasGroup canvasGroup = null!;

    public UIRect rectTransform => Object.GetOrCreateRect();

    public void SetState(bool covers) => canvasGroup.Alpha = covers ? 1 : 0;
}
