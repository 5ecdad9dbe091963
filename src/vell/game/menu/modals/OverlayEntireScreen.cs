using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>A cover over the whole screen, visible while a lens of it exists.</summary>
public sealed class OverlayEntireScreen : VantrelInitializableBehaviour
{
    [Authored] public CanvasGroup canvasGroup = null!;

    readonly LensManager<Lens> activeLenses = new();

    public Lens RequestLens()
    {
        var lens = activeLenses.CreateLens();
        lens.Always(Refresh);
        Refresh();
        return lens;
    }

    protected override void Initialized() => Refresh();

    void Refresh()
    {
        if (canvasGroup.IsAlive()) canvasGroup.Alpha = activeLenses.AnyLensesExist() ? 1 : 0;
    }
}
