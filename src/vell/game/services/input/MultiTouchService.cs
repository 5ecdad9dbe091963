using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Services;

/// <summary>Decides whether several fingers are recognised. When no request is left, the last decision stays in force.</summary>
public sealed class MultiTouchService : Component
{
    readonly LensManager<MutliTouchLens> lenses = new();

    /// <summary>The request with the highest priority wins. Among equal ones it is the earliest.</summary>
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
        if (lenses.Winner(static lens => lens.Priority) is { } winner) World.AllowsMultiTouch = winner.MultitouchActive;
    }
}
