using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Services;

/// <summary>Decides whether several fingers count. The last decision stands when nobody asks for anything any more.</summary>
public sealed class MultiTouchService : Component
{
    readonly LensManager<MutliTouchLens> lenses = new();

    /// <summary>The highest priority wins, of equal ones the earliest.</summary>
    public Lens RequestLens(int priority, bool multitouchActive)
    {
        var lens = lenses.CreateLens();
        (lens.Priority, lens.MultitouchActive) = (priority, multitouchActive);
        lens.Always(UpdateState);
        UpdateState();
        return lens;
    }

    void UpdateState()
    {
        if (lenses.Winner(static lens => lens.Priority) is { } first) World.AllowsMultiTouch = first.MultitouchActive;
    }
}
