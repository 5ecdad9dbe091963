/*
 * Shows six info buttons in two columns and opens a tooltip beside the one that is tapped. Opened
 * creates a sub-container with a window pool and the tooltip service. Each click then gives the
 * service a screen position, that pool and the texts to show. BuildWindow makes the template from
 * which the pool gets its windows, and connects the spacers, texts and art to the components that
 * change them.
 */
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Tooltips beside the things they explain. Near the right edge their art is mirrored.</summary>
sealed class TooltipsPage : GalleryPage
{
    const string WindowTemplate = "Prefabs/Gallery/Tooltip";

    public override string Name => "Tooltips";

    public override void Build(TemplateNode page)
    {
        page.Child("Hint").At(42, 340, 1041, 80).Text("Tap a button to see its tooltip", TextStyles.OnPicture);
        // The remainder picks the column (x is 60 or 925) and the quotient the row (y is 500, 1000
        // or 1500), so button 3 is at 925, 1000.
        for (int i = 0; i < 6; i++)
            page.Child("Place" + i).At(60 + i % 2 * 865, 500 + i / 2 * 500, 140, 140).RoundButton("kit/icons/info");
    }

    public override void Opened(SceneObject page)
    {
        var services = page.Scene!.Container.CreateSubContainer(static container =>
        {
            container.BindPool<TooltipWindow.Pool>().ToComponentOfTemplate(WindowTemplate);
            container.Bind<TooltipService>().Single();
        }, page.Transform);
        for (int i = 0; i < 6; i++)
        {
            var button = page.Transform.Find("Place" + i)!.Object.Get<Button>()!;
            // Declared inside the loop, so each handler keeps its own value. Capturing i instead
            // would give all handlers its final value, 6. Odd numbers are the right column, as in
            // Build.
            bool isRight = i % 2 == 1;
            button.OnClick += () =>
            {
                var texts = new ActionBindings();
                texts.SetBinding(new TooltipLocalizedTitleText(isRight ? "On the right" : "On the left"));
                texts.SetBinding(new TooltipLocalizedDescriptionText("The arrow must point at the button."));
                texts.SetBinding(new TooltipArtFlip(isRight));
                // The button's position is read at the click, not when the page opens.
                services.Resolve<TooltipService>().ActivateTooltip(
                    new(new ScreenLocation(Robot.PixelOrDefault(button)), services.Resolve<TooltipWindow.Pool>(), new CompoundActionResponse(baseWrapper: null, texts)));
            };
        }
    }

    /// <summary>
    /// Button 3 is in the right column, so this shows the mirrored art.
    /// </summary>
    public override void Interact(SceneObject page) => page.Transform.Find("Place3")!.Object.Get<Button>()!.Click();

    [Template(WindowTemplate)]
    static void BuildWindow(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Lists);
        // The window moves the body to its place by dividing the free space of the frame among the spacers.
        var frame = node.Child("Frame").Fill();
        var column = frame.Column(0);
        (column.ControlsWidth, column.ControlsHeight) = (true, true);
        // The order of creation is the order of layout: spacer, line, spacer from top to bottom,
        // and within the line spacer, body, spacer from left to right.
        var topSpacer = AddSpacer(frame);
        var line = frame.Child("Line");
        var row = line.Row(0);
        (row.ControlsWidth, row.ControlsHeight) = (true, true);
        var bottomSpacer = AddSpacer(frame);
        var leftSpacer = AddSpacer(line);
        var body = line.Child("Body").PreferredSize(1080, 330);
        var rightSpacer = AddSpacer(line);
        // The insets leave the panel 510 of the body's 1080 units, which keeps both sides free for
        // the hand.
        var panel = body.Child("Panel").Fill(285, 0, 285, 0).Panel();
        var title = panel.Child("Title").Strip(Anchor.Top, 70, -30, 30, 30).Text("", TextStyles.Display(46));
        var text = panel.Child("Text").Fill(36, 110, 36, 24).Paragraph("", TextStyles.Body);
        var art = body.Child("Art").Fill();
        art.Child("Hand").Rect(Anchor.Left, 192, 0, 84, 84).Picture("kit/icons/back");
        node.Add<TooltipBasicText>(texts => (texts.TitleText, texts.DescriptionText) = (title, text));
        // The art fills the whole body, so mirroring it around its centre moves the hand to the
        // other side. The panel and its texts are not inside it and stay readable.
        node.Add<TooltipArtFlipper>(flipper => flipper.artToFlip = [art.Centered().Transform]);
        node.Add<TooltipWindow>(window =>
        {
            window.frame = frame.UIRect;
            (window.spacerTop, window.spacerBottom, window.spacerLeft, window.spacerRight) = ([topSpacer], [bottomSpacer], [leftSpacer], [rightSpacer]);
        });

        static LayoutElement AddSpacer(TemplateNode line) => line.Child("Spacer").Add<LayoutElement>();
    }

    sealed record ScreenLocation(Vector2 ScreenPosition) : IScreenSpaceLocator;
}
