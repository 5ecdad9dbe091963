using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Menu;

/// <summary>Lines of speed over the whole screen, there while somebody holds a lens of them.</summary>
public sealed class ZippanPanel : Component
{
    internal const string Template = "Prefabs/UI/CombatZippan";

    [Authored] public Canvas myCanvas = null!;
    [Authored] public Image ZippanImage = null!;
    [Authored] public UIRect ZippanRotate = null!;

    /// <summary>How much of it comes or goes in a second.</summary>
    [Authored] public float fadeSpeed = 2;

    readonly LensManager<Lens> fadeInLenses = new();
    Deferred? fadedIn, fadedOut;

    public bool CompletelFadedIn => ZippanImage.Color.A == 1;
    public bool CompletelFadedOut => ZippanImage.Color.A == 0;

    public ILens FadeInLens() => fadeInLenses.CreateLens();

    /// <summary>Resolves as soon as they show fully; at once when they do.</summary>
    public IPromise ZippanAnimatedIn() => WaitFor(ref fadedIn, CompletelFadedIn);

    /// <summary>The same for when they are gone.</summary>
    public IPromise ZippanAnimatedOut() => WaitFor(ref fadedOut, CompletelFadedOut);

    protected override void Created() => Show(0);

    protected override void Frame()
    {
        float step = fadeSpeed * World.Time.Delta;
        Show(Math.Clamp(ZippanImage.Color.A + (fadeInLenses.AnyLensesExist() ? step : -step), 0, 1));
        if (CompletelFadedIn) Settle(ref fadedIn);
        if (CompletelFadedOut) Settle(ref fadedOut);
    }

    void Show(float alpha) => ZippanImage.Color = ZippanImage.Color.WithAlpha(alpha);

    static IPromise WaitFor(ref Deferred? promise, bool isThere) => isThere ? new Deferred().Resolve() : promise ??= new();

    static void Settle(ref Deferred? promise)
    {
        var waiting = promise;
        promise = null;
        waiting?.Resolve();
    }

    public sealed class Factory(Instantiator instantiator, Camera camera)
    {
        /// <param name="angle">Of the lines, in degrees.</param>
        public ZippanPanel Create(float angle)
        {
            var panel = instantiator.Copy<ZippanPanel>(Template);
            panel.myCanvas.Camera = camera;
            panel.ZippanRotate.LocalEulerAngles = new(0, 0, angle);
            return panel;
        }
    }
}
