namespace Vell.Game.Menu;

/// <summary>Makes its rectangle as large as the whole canvas, whatever its parent is.</summary>
public sealed class ForceScreenSize : VantrelInitializableBehaviour
{
    /// <summary>An object whose position and scale are reset at the start.</summary>
    [Authored] public Transform? root;

    UIRect rectTransform = null!;
    UIRect? myCanvas;

    public void UpdateToScreenSize()
    {
        Initialize();
        if (myCanvas.IsAlive()) rectTransform.SizeDelta = myCanvas.SizeDelta;
    }

    protected override void Initialized()
    {
        rectTransform = Object.GetOrCreateRect();
        myCanvas = GetInParents<Canvas>(includeInactive: true)?.Rect;
        if (root.IsAlive()) (root.LocalPosition, root.LocalScale) = (Vector3.Zero, Vector3.One);
        if (myCanvas == null || !root.IsAlive()) Snitch.Log("Could not find canvas");
        UpdateToScreenSize();
    }
}
