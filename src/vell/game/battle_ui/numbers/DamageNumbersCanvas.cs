namespace Vell.Game.BattleUi;

/// <summary>The canvas for the popups over the battlefield. It is behind the controls.</summary>
public sealed class DamageNumbersCanvas : Component
{
    internal const string Template = "Prefabs/UI/DamageNumbersCanvas";

    [Authored] public Canvas RootCanvas = null!;
    [Authored] public DamageNumbersCanvasTransforms LeftTransforms = null!, RightTransforms = null!;

    /// <summary>The parent of popups that stay until they are over.</summary>
    [Authored] public Transform ContentContainer = null!;

    /// <summary>The parent of popups that may be removed at any time.</summary>
    [Authored] public Transform DisposableContentContainer = null!;

    /// <summary>The width of the controls below the health bars: the pause button on the left, the enemy's ability queue on the right.</summary>
    [Authored] public float LeftMargin = 150, RightMargin = 130;

    /// <summary>Words stay below this distance from the upper edge. Numbers only stay below the health bars.</summary>
    [Authored] public float WordsTop = PopupStack.HealthBarsHeight;

    /// <summary>
    /// Returns where a point of the world appears in <see cref="ContentContainer"/>, clamped to a share of the container around its middle.
    /// </summary>
    public Vector2 Project(Camera combatCamera, Vector3 point, float clampScale)
    {
        var content = (UIRect)ContentContainer;
        var pixel = combatCamera.WorldToScreen(point);
        var position = RootCanvas.RenderCamera is { } camera && content.LocalPoint(new(pixel.X, pixel.Y), camera) is { } localPoint ? localPoint : Vector2.Zero;
        var area = content.Rect;
        var min = area.Min + area.Size * (1 - clampScale) / 2;
        return Vector2.Clamp(position, min, min + area.Size * clampScale);
    }

    /// <summary>Removes the disposable popups, or all of them.</summary>
    public void Clear(bool clearAll)
    {
        Clear(DisposableContentContainer);
        if (clearAll) Clear(ContentContainer);
    }

    public void Clear(DamageNumbersCanvasTransforms anchors) => Clear(anchors.Transform);

    static void Clear(Transform container)
    {
        for (int i = container.ChildCount - 1; i >= 0; i--) container[i].Object.Destroy();
    }
}
