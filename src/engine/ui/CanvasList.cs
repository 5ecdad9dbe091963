namespace Vell.Engine;

/// <summary>The canvases of a world. Places them in front of their cameras before the layout is computed.</summary>
sealed class CanvasList
{
    readonly List<Canvas> canvases = [];

    public void Add(Canvas canvas) => canvases.Add(canvas);
    public void Remove(Canvas canvas) => canvases.Remove(canvas);

    public void Place()
    {
        for (int i = 0; i < canvases.Count; i++) canvases[i].PlaceBeforeCamera();
    }
}
