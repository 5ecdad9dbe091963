namespace Vell.Engine;

/// <summary>A packer that places rectangles on a page of a given width, each as low as the tops of the earlier ones allow.</summary>
public sealed class SkylinePacker(int width)
{
    /// <summary>The outline of the placed rectangles, from left to right. Y is the height up to which a step is occupied.</summary>
    readonly List<(int X, int Y, int Width)> steps = [(0, 0, width)];

    /// <summary>The height up to which the page is used.</summary>
    public int Height { get; private set; }

    /// <summary>Places a rectangle and returns its lower left corner. Null if the page would become higher than <paramref name="maxHeight"/>.</summary>
    public (int X, int Y)? Place(int w, int h, int maxHeight)
    {
        int best = -1, bestY = int.MaxValue;
        for (int i = 0; i < steps.Count; i++)
            if (LevelAt(i, w) is { } y && y < bestY) (best, bestY) = (i, y);
        if (best < 0 || bestY + h > maxHeight) return null;

        int x = steps[best].X;
        Raise(best, x, w, bestY + h);
        Height = Math.Max(Height, bestY + h);
        return (x, bestY);
    }

    /// <summary>Returns how low a rectangle fits at a step. Null if it would exceed the page's width.</summary>
    int? LevelAt(int first, int w)
    {
        if (steps[first].X + w > width) return null;
        int y = 0;
        for (int i = first, remaining = w; remaining > 0; remaining -= steps[i++].Width) y = Math.Max(y, steps[i].Y);
        return y;
    }

    /// <summary>Replaces the outline under a new rectangle with the rectangle's upper edge.</summary>
    void Raise(int index, int x, int w, int top)
    {
        int remaining = w;
        while (remaining > 0)
        {
            var step = steps[index];
            steps.RemoveAt(index);
            if (step.Width > remaining) steps.Insert(index, (step.X + remaining, step.Y, step.Width - remaining));
            remaining -= step.Width;
        }
        steps.Insert(index, (x, top, w));
    }
}
