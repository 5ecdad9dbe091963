namespace Vell.Engine;

/// <summary>The canvases of a world; brings them into place before anything is laid out.</summary>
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
