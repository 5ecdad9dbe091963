namespace Vell.Game.Menu;

/// <summary>Makes layouts give its object the size of the whole canvas.</summary>
public sealed class FullScreenPreferredSize : Component
{
    [Authored] public Canvas canvas = null!;

    UIRect canvasRect = null!;
    LayoutElement layoutElement = null!;

    protected override void Start()
    {
        canvasRect = canvas.Rect;
        layoutElement = this.GetOrCreateComponent<LayoutElement>();
    }

    protected override void LateFrame() =>
        (layoutElement.PreferredWidth, layoutElement.PreferredHeight) = (canvasRect.Rect.Width, canvasRect.Rect.Height);
}
