/*
 * Shows tooltips on a test screen through the tooltip service and checks their texts, flipped art,
 * placement and return to the pool. The constructor binds a pool that builds its windows from
 * CreateTemplate and puts them under the canvas, where FindTooltip looks for them. A test packs
 * its content with CreatePayload and hands it to the service together with the pool and the
 * locator, which supplies the target position. The components on the window then display the
 * payload.
 */
using Kestra.Vantrel;
using Vell.Engine.Testing;
using Vell.Framework.Presentation;

namespace Vell.Framework.Tests.Presentation;

public sealed class TooltipTests : IDisposable
{
    readonly TestScreen screen = new();
    readonly TooltipService service = new();
    readonly TooltipWindow.Pool pool;
    readonly Locator locator = new();

    public TooltipTests()
    {
        var container = screen.Test.Scene.Container;
        container.BindFactory<CameraDepthSorter.Factory>().ToNewComponentOnNewObject();
        // Camera.Main is read here and not when the service is resolved. The screen already
        // exists, since field initializers run before the constructor's body.
        container.Bind<CameraIdentifierService.IdentifierConfig>().ToInstance(new() { Camera = Camera.Main! });
        container.Bind<CameraIdentifierService>().Single();
        container.BindPool<TooltipWindow.Pool>().ToComponentOfTemplate(CreateTemplate()).Under(screen.Canvas.Transform);
        pool = container.Resolve<TooltipWindow.Pool>();
    }

    public void Dispose() => screen.Dispose();

    [Fact]
    public void Only_one_tooltip_is_shown_at_a_time_with_the_texts_of_its_payload()
    {
        service.ActivateTooltip(new(locator, pool, CreatePayload(new TooltipLocalizedTitleText("Burning"), new TooltipArtFlip(Flip: true))));
        var window = FindTooltip();
        var text = window.Get<TooltipBasicText>()!;
        Assert.Equal(("Burning", true), (text.TitleText!.Text, text.TitleTextComp!.IsActive));
        // The payload has no source text, so the label is emptied and its object is hidden.
        Assert.Equal(("", false), (text.SourceText!.Text, text.SourceTextComp!.IsActive));
        // The template's title has a scale of 2.
        Assert.Equal(new(-2, 1, 1), text.TitleTextComp.Transform.LocalScale);

        service.ActivateTooltip(new(locator, pool, CreatePayload(new TooltipLocalizedSourceText("Pyrrik"))));
        Assert.Same(window, FindTooltip());
        Assert.Equal(("", "Pyrrik"), (text.TitleText.Text, text.SourceText.Text));
        // This payload has no flip. The reused window must go back to the template's scale instead
        // of keeping the -2 of the tooltip before.
        Assert.Equal(new(2, 1, 1), text.TitleTextComp.Transform.LocalScale);

        // Finishing the window again must not return it to the pool twice.
        service.ClearTooltip();
        window.Finish();
        Assert.Equal(1, pool.FreeCount);
        Assert.False(window.Object.IsActive);
    }

    [Fact]
    public void A_failing_listener_leaves_no_old_tooltip_behind()
    {
        screen.Test.ExpectsErrors = true;
        service.ActivateTooltip(new(locator, pool, CreatePayload()));
        // The first activation has succeeded by now. From here on the listener of this window
        // throws, so it fails while the service replaces the tooltip.
        FindTooltip().Get<FaultyListener>()!.Fails = true;
        service.ActivateTooltip(new(locator, pool, CreatePayload()));
        Assert.Single(screen.Canvas.GetAllInChildren<TooltipWindow>());
        service.ClearTooltip();
        Assert.Null(FindTooltip());
    }

    // The frame is 1200 x 1200 pixels large. "left" and "bottom" are the expected position in it, from 0 to 1. The spacers on both sides of the
    // tooltip put it there: each takes its part of the free space.
    [Theory]
    [InlineData(0, 0, 0, 0)]
    [InlineData(300, 600, .25, .5)]
    [InlineData(5000, -10, 1, 0)]
    public void A_tooltip_is_placed_at_its_target_within_its_frame(float x, float y, float left, float bottom)
    {
        // The position is divided by the frame's size and limited to 0 to 1: 300 / 1200 = .25 and
        // 600 / 1200 = .5, while 5000 ends at 1 and -10 at 0.
        locator.ScreenPosition = new(x, y);
        service.ActivateTooltip(new(locator, pool, CreatePayload()));
        screen.Step();

        var window = FindTooltip();
        Assert.Equal(left, window.spacerLeft[0].FlexibleWidth, .001f);
        // The two sides share a total of 1, so .25 on the left leaves .75 on the right.
        Assert.Equal(1 - left, window.spacerRight[0].FlexibleWidth, .001f);
        Assert.Equal(bottom, window.spacerBottom[0].FlexibleHeight, .001f);
        Assert.Equal(1 - bottom, window.spacerTop[0].FlexibleHeight, .001f);
    }

    TooltipWindow FindTooltip() => screen.Canvas.GetInChildren<TooltipWindow>()!;

    /// <summary>
    /// Without items, the payload has no bindings and the window shows empty texts.
    /// </summary>
    static CompoundActionResponse CreatePayload(params object[] items)
    {
        var payload = new CompoundActionResponse(null, new());
        foreach (object item in items)
        {
            // Each item is bound through a variable of its own type, because its declared type,
            // object, doesn't tell its kind. An item of another type is skipped silently, so a new
            // kind needs its own line here.
            if (item is TooltipLocalizedTitleText title) payload.ActionBindings!.SetBinding(title);
            if (item is TooltipLocalizedSourceText source) payload.ActionBindings!.SetBinding(source);
            if (item is TooltipArtFlip flip) payload.ActionBindings!.SetBinding(flip);
        }
        return payload;
    }

    /// <summary>Returns a tooltip window whose frame is 1200 x 1200 pixels in the lower left corner of the screen.</summary>
    static SceneObject CreateTemplate()
    {
        var template = new SceneObject("Tooltip", isRect: true);
        var frame = (UIRect)template.Transform;
        (frame.AnchorMin, frame.AnchorMax, frame.Pivot, frame.SizeDelta) = (default, default, default, new(1200, 1200));
        var title = template.CreateChild("Title", isRect: true);
        // A scale other than 1 shows that flipping changes the sign and keeps the size.
        title.Transform.LocalScale = new(2, 1, 1);
        var source = template.CreateChild("Source", isRect: true);
        template.Add<TooltipBasicText>(text =>
        {
            (text.TitleTextComp, text.TitleText) = (title, title.Add<Label>());
            (text.SourceTextComp, text.SourceText) = (source, source.Add<Label>());
        });
        // The flipper acts on the title, so the tests can read the flip from the title's scale.
        template.Add<TooltipArtFlipper>(flipper => flipper.artToFlip.Add(title.Transform));
        template.Add<FaultyListener>();
        template.Add<TooltipWindow>(window =>
        {
            window.frame = frame;
            (window.spacerLeft, window.spacerRight) = ([AddSpacer()], [AddSpacer()]);
            (window.spacerBottom, window.spacerTop) = ([AddSpacer()], [AddSpacer()]);
        });
        return template;

        // Each call adds a new child, so the four sides have separate spacers.
        LayoutElement AddSpacer() => template.CreateChild("Spacer", isRect: true).Add<LayoutElement>();
    }

    /// <summary>
    /// Sits on every window made from the template and does nothing until a test sets Fails. Then
    /// both activation and deactivation throw.
    /// </summary>
    sealed class FaultyListener : Component, ITooltipLifetimeListener
    {
        public bool Fails;

        public void TooltipActivated(TooltipWindow.Config config) => Fail();
        public void TooltipDeactivated() => Fail();

        void Fail()
        {
            if (Fails) throw new FormatException();
        }
    }

    sealed class Locator : IScreenSpaceLocator
    {
        public Vector2 ScreenPosition { get; set; }
    }
}
