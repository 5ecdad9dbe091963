namespace Vell.Game.BattleUi;

/// <summary>What pops up over the fight lies on this canvas, behind the controls.</summary>
public sealed class DamageNumbersCanvas : Component
{
    internal const string Template = "Prefabs/UI/DamageNumbersCanvas";

    [Authored] public Canvas RootCanvas = null!;
    [Authored] public DamageNumbersCanvasTransforms LeftTransforms = null!, RightTransforms = null!;

    /// <summary>For popups that stay until they are through.</summary>
    [Authored] public Transform ContentContainer = null!;

    /// <summary>For popups that may be swept away at any time.</summary>
    [Authored] public Transform DisposableContentContainer = null!;

    /// <summary>What the controls below the health take: the pause button on the left, on the right what the enemy prepares.</summary>
    [Authored] public float LeftMargin = 150, RightMargin = 130;

    /// <summary>Words stay below this, numbers only below the health.</summary>
    [Authored] public float WordsTop = PopupStack.Top;

    /// <summary>Where <see cref="ContentContainer"/> shows a point of the world, kept within a part of it around its middle.</summary>
    public Vector2 Project(Camera combatCamera, Vector3 point, float part)
    {
        var content = (UIRect)ContentContainer;
        var pixel = combatCamera.WorldToScreen(point);
        var shown = RootCanvas.RenderCamera is { } camera && content.LocalPoint(new(pixel.X, pixel.Y), camera) is { } found ? found : Vector2.Zero;
        var all = content.Rect;
        var min = all.Min + all.Size * (1 - part) / 2;
        return Vector2.Clamp(shown, min, min + all.Size * part);
    }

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
