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
