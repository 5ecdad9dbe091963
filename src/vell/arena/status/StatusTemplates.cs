/*
 * Builds the objects for status icons in code: the slot, the icon and the tooltip window, each
 * under the path that its Template attribute names. The factories of StatusEffectQueuePlacement
 * and StatusEffectQueueVisual pool their objects by the Slot and Icon paths. A slot only takes up
 * room in the row, while the icon carries the picture, the button and the animator that runs
 * IconMachine.
 */
using Vell.Game.Menu;

namespace Vell.Arena;

static class StatusTemplates
{
    public const string Slot = "Prefabs/UI/StatusEffectSlot", Icon = "Prefabs/UI/StatusEffectIcon", Tooltip = "Prefabs/UI/StatusEffectTooltip";
    /// <summary>
    /// Shared by the slot and the icon, so that an icon matches the room kept for it in the row.
    /// </summary>
    const float Size = 84;

    /// <summary>Also used by other icons in queues.</summary>
    /// <remarks>The keys of clips are (seconds, value). The path "" is the animated object itself.</remarks>
    public static readonly StateMachine IconMachine = new StateMachine("Queue icon")
        .Bool(QueueIcon.IsActive).Bool(QueueIcon.IsRight)
        .State(QueueIcon.HiddenState, new Clip(1).Scale("", (0, 0)))
        .State(QueueIcon.ShownState, new Clip(1).Scale("", (0, 1)))
        .Transition(QueueIcon.HiddenState, QueueIcon.ShownState, .2f, Condition.True(QueueIcon.IsActive))
        .Transition(QueueIcon.ShownState, QueueIcon.HiddenState, .2f, Condition.False(QueueIcon.IsActive));

    [Template(Slot)]
    static void BuildSlot(TemplateNode slot)
    {
        slot.PreferredSize(Size, Size);
        slot.Add<StatusEffectQueuePlacement>();
    }

    [Template(Icon)]
    static void BuildIcon(TemplateNode icon)
    {
        icon.Rect(Anchor.Center, 0, 0, Size, Size);
        icon.Picture("kit/frames/queue_slot").RaycastTarget = true;
        // The insets leave 84 - 2 * 14 = 56 units for the picture inside the frame. The sprite
        // given here is only a start value, which Appear replaces with that of the placement.
        var picture = icon.Child("Picture").Fill(14, 14, 14, 14).Picture("kit/icons/boost_guard");
        var button = icon.Add<Button>();
        var animator = icon.Add<Animator>(animator => animator.Machine = IconMachine);
        var visual = icon.Add<StatusEffectQueueVisual>(visual => (visual.animator, visual.image, visual.button) = (animator, picture, button));
        // ShowTooltip looks up the placement at the time of the tap, so this one connection stays
        // right when the icon is reused for another slot.
        button.Calls.Add(visual.ShowTooltip);
    }

    /// <summary>A tooltip that closes with any tap.</summary>
    [Template(Tooltip)]
    static void BuildTooltip(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Lists);
        var frame = node.Child("Frame").KeepInSafeArea();
        var close = frame.Add<Button>();
        frame.Add<TouchArea>();
        var column = frame.Column(0);
        (column.ControlsWidth, column.ControlsHeight) = (true, true);
        // The order of the children sets the layout: top spacer, line and bottom spacer in the
        // column, then left spacer, body and right spacer in the row. A child added in between
        // would shift the panel.
        var topSpacer = Spacer(frame);
        var line = frame.Child("Line");
        var row = line.Row(0);
        (row.ControlsWidth, row.ControlsHeight) = (true, true);
        var bottomSpacer = Spacer(frame);
        var leftSpacer = Spacer(line);
        // Leaves room above the panel, so that the icons at the upper edge stay visible.
        var body = line.Child("Body").PreferredSize(560, 430).Child("Panel").Fill(0, 120, 0, 0).Panel();
        var rightSpacer = Spacer(line);

        var title = body.Child("Title").Strip(Anchor.Top, 70, -24, 30, 30).Text("", TextStyles.Display(46));
        var description = body.Child("Description").Fill(36, 100, 36, 24).Paragraph("", TextStyles.Body, TextAlign.Center);
        node.Add<TooltipBasicText>(text => (text.TitleTextComp, text.TitleText, text.DescriptionTextComp, text.DescriptionText) =
            (title.Object, title, description.Object, description));
        var window = node.Add<TooltipWindow>(window =>
        {
            window.frame = frame.UIRect;
            (window.spacerTop, window.spacerBottom, window.spacerLeft, window.spacerRight) = ([topSpacer], [bottomSpacer], [leftSpacer], [rightSpacer]);
        });
        // Connected last because the window must exist before its Finish can be used.
        close.Calls.Add(window.Finish);

        static LayoutElement Spacer(TemplateNode line) => line.Child("Spacer").Add<LayoutElement>();
    }
}
