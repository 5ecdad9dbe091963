using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Menu;

/// <summary>Speed lines over the whole screen, visible while a lens of them exists.</summary>
public sealed class ZippanPanel : Component
{
    internal const string Template = "Prefabs/UI/CombatZippan";

    [Authored] public Canvas myCanvas = null!;
    [Authored] public Image ZippanImage = null!;
    [Authored] public UIRect ZippanRotate = null!;

    /// <summary>How much the alpha changes per second.</summary>
    [Authored] public float fadeSpeed = 2;

    readonly LensManager<Lens> fadeInLenses = new();
    Deferred? fadedIn, fadedOut;

    public bool CompletelFadedIn => ZippanImage.Color.A == 1;
    public bool CompletelFadedOut => ZippanImage.Color.A == 0;

    public ILens FadeInLens() => fadeInLenses.CreateLens();

    /// <summary>Resolves as soon as the lines are fully visible.</summary>
    public IPromise ZippanAnimatedIn() => GetPromise(ref fadedIn, CompletelFadedIn);

    /// <summary>Resolves as soon as the lines are invisible.</summary>
    public IPromise ZippanAnimatedOut() => GetPromise(ref fadedOut, CompletelFadedOut);

    protected override void Created() => SetAlpha(0);

    protected override void Frame()
    {
        float step = fadeSpeed * World.Time.Delta;
        SetAlpha(Math.Clamp(ZippanImage.Color.A + (fadeInLenses.AnyLensesExist() ? step : -step), 0, 1));
        if (CompletelFadedIn) ResolveAndClear(ref fadedIn);
        if (CompletelFadedOut) ResolveAndClear(ref fadedOut);
    }

    void SetAlpha(float alpha) => ZippanImage.Color = ZippanImage.Color.WithAlpha(alpha);

    static IPromise GetPromise(ref Deferred? promise, bool isReached) => isReached ? new Deferred().Resolve() : promise ??= new();

    static void ResolveAndClear(ref Deferred? promise)
    {
        var deferred = promise;
        promise = null;
        deferred?.Resolve();
    }

    public sealed class Factory(Instantiator instantiator, Camera camera)
    {
        /// <param name="angle">The angle of the lines, in degrees.</param>
        public ZippanPanel Create(float angle)
        {
            var panel = instantiator.Copy<ZippanPanel>(Template);
            panel.myCanvas.Camera = camera;
            panel.ZippanRotate.LocalEulerAngles = new(0, 0, angle);
            return panel;
        }
    }
}
