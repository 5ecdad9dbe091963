namespace Vell.Game.Menu;

/// <summary>Lets animation clips change the sorting order of the canvas on the same object.</summary>
public sealed class AnimatableSubCanvasSorter : Component
{
    /// <summary>The sorting order, which is rounded because clips animate fractions.</summary>
    [Authored] public float index;

    Canvas subCanvas = null!;

    protected override void Created() => subCanvas = Object.Get<Canvas>() ?? throw new InvalidOperationException($"{this} needs a Canvas on the same object");
    protected override void LateFrame() => subCanvas.SortingOrder = (int)MathF.Round(index);
}
