namespace Vell.Game.Menu;

/// <summary>Gives clips the drawing order of the canvas beside it to move.</summary>
public sealed class AnimatableSubCanvasSorter : Component
{
    [Authored] public float index;

    Canvas subCanvas = null!;

    protected override void Created() => subCanvas = Object.Get<Canvas>() ?? throw new InvalidOperationException($"{this} needs a canvas beside it");
    protected override void LateFrame() => subCanvas.SortingOrder = (int)MathF.Round(index);
}
