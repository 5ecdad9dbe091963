/*
 * Builds the pointing finger in code: a root with canvas, fade group and animator, and below it a
 * "Finger" that holds the sparkle trail and the animated figure. The state machine fades the root
 * and scales the figure, switched by the parameter that PointyFinger names. The clip path
 * "Finger/Figure" has to match the child names given in Build. PointyFinger comes last because it
 * receives parts created before it.
 */
namespace Vell.Game.Menu;

static class PointyFingerTemplate
{
    public const string Path = "Prefabs/UI/PointyFinger";

    /// <summary>The figure is designed 240 units wide and shown 280 wide.</summary>
    const float FigureScale = 280f / 240;

    // The keys of clips are (seconds, value). The path "" is the animated object itself.
    static readonly StateMachine machine = new StateMachine("Pointy finger")
        .Bool(PointyFinger.IsShownParameter)
        .State(PointyFinger.HiddenState, new Clip(1).Scale("Finger/Figure", (0, .01f)).Fade("", (0, 0)))
        .State("PointyFingerActive", new Clip(1).Scale("Finger/Figure", (0, 1)).Fade("", (0, 1)))
        .Transition(PointyFinger.HiddenState, "PointyFingerActive", .2f, Condition.True(PointyFinger.IsShownParameter))
        .Transition("PointyFingerActive", PointyFinger.HiddenState, .15f, Condition.False(PointyFinger.IsShownParameter));

    [Template(Path)]
    static void Build(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Hints);
        var depth = node.Add<CameraDepthSorterCanvas>(canvas => (canvas.layer, canvas.countsAsLayerable) = (1, false));
        // Raycasts pass through the finger, so a tap reaches whatever it points at.
        node.Add<CanvasGroup>(group => (group.Alpha, group.Interactable, group.BlocksRaycasts) = (1, false, false));
        // Runs on unscaled time, so the finger still fades when the world's time is slowed or
        // stopped.
        var animator = node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (machine, true));
        var finger = node.Child("Finger").Rect(Anchor.Center);
        var trail = finger.Child("Trail").Rect(Anchor.Center).Add<UIParticles>(trail =>
        {
            // Creating the object doesn't start the sparkles; the trail is handed to PointyFinger
            // below.
            trail.PlaysOnActivation = false;
            trail.Style = new()
            {
                Sprite = finger.Sprite("kit/fx/sparkle"),
                Rate = 40,
                Lifetime = (.3f, .6f),
                Speed = (10, 60),
                Size = (24, 56),
                Spin = (-90, 90),
            };
        });
        var figure = finger.Child("Figure").Rect(Anchor.Center).Add<SkeletonGraphic>(figure =>
        {
            (figure.Data, figure.Scale) = (finger.Resources.Load<SkeletonData>("kit/fx/pointer_finger"), FigureScale);
            (figure.FirstAnimation, figure.RaycastTarget) = ("", false);
        });
        node.Add<PointyFingerSkeletonGraphic>(graphic => graphic.skeletonGraphic = figure);
        node.Add<PointyFinger>(pointer => (pointer.pointyFingerRect, pointer.pointerTrail, pointer.animator, pointer.depthHandler) =
            (finger.UIRect, trail, animator, depth));
    }
}
