/*
 * Fades the frame in while its cell is selected and out otherwise. At a fadeSpeed of 10, a full
 * fade takes 0.1 seconds.
 */
using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>The frame that shows which cell holds the dragged tile.</summary>
public sealed class CellBacking : VantrelInitializableBehaviour
{
    [Inject] readonly Cell myCell = null!;

    [Authored] public SpriteRenderer spriteRenderer = null!;
    [Authored] public float fadeSpeed = 10;

    protected override void Frame()
    {
        float alpha = spriteRenderer.Color.A;
        // The clamp below ends at exactly 0 or 1, so equality works.
        if (alpha == (myCell.Selected ? 1 : 0)) return;
        float step = fadeSpeed * World.Time.Delta;
        spriteRenderer.Color = spriteRenderer.Color.WithAlpha(Math.Clamp(alpha + (myCell.Selected ? step : -step), 0, 1));
    }
}
