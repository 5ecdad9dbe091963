namespace Vell.Engine;

/// <summary>A packer that places rectangles on a page of a given width, each as low as the tops of the earlier ones allow.</summary>
public sealed class SkylinePacker(int width)
{
    readonly List<(int X, int Y, int Width)> steps = [(0, 0, width)];

    public int Height { get; private set; }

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

    int? LevelAt(int first, int w)
    {
        if (steps[first].X + w > width) return null;
        int y = 0;
        for (int i = first, remaining = w; remaining > 0; remaining -= steps[i++].Width) y = Math.Max(y, steps[i].Y);
        return y;
    }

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
