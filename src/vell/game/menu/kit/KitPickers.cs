using Vell.Game.Services;

namespace Vell.Game.Menu;

/// <summary>Wheels and calendars, in the look of the drawing kit.</summary>
public static class KitPickers
{
    const float RowHeight = 114;

    static readonly TextStyle row = TextStyles.Counter with { Size = 58, Fill = Palette.PaleLilac }, chosenRow = TextStyles.Display(58);

    /// <summary>The parts of a wheel, for whoever installs it.</summary>
    public readonly record struct Wheel(UIRect Viewport, UIRect Content, UIRect Rows);

    /// <summary>A drum with rows of text; the one in the middle is chosen.</summary>
    public static Wheel PickerWheel(this TemplateNode node)
    {
        node.Frame("kit/frames/wheel");
        var view = node.Child("Window").Fill(8, 10, 8, 10);
        view.Add<TouchArea>();
        view.Add<RectMask>();
        // Free space at both ends, so that the first and the last row can stand in the middle.
        int free = (int)(node.UIRect.SizeDelta.Y - 20 - RowHeight) / 2;
        var content = view.Child("Content").Strip(Anchor.Center, RowHeight);
        content.Column(0).Padding = new(0, free, 0, free);
        content.Add<SizeFitter>(fitter => fitter.FitsHeight = true);
        var rows = content.Child("Rows");
        rows.Add<LayoutElement>(element => element.FlexibleWidth = 1);
        rows.Column(0).ExpandsWidth = true;
        rows.Add<PickerDrum>(drum => (drum.window, drum.style, drum.chosenStyle) = (view.UIRect, row, chosenRow));
        node.Child("Shade").Fill(2, 2, 2, 2).Frame("kit/frames/wheel_shade").RaycastTarget = false;
        return new(view.UIRect, content.UIRect, rows.UIRect);
    }

    /// <summary>Marks the chosen row of all wheels below it, 136 high.</summary>
    public static void PickerBand(this TemplateNode node) => node.Frame("kit/frames/wheel_band").RaycastTarget = false;

    /// <summary>The template of all rows.</summary>
    static SceneObject PickerRow(this TemplateNode picker)
    {
        var node = new TemplateNode(new SceneObject("Row", isRect: true), picker.TemplatePath, picker.Resources).Layer(Layers.UI).PreferredSize(0, RowHeight);
        var text = node.Child("Text").Fill(8, 0, 8, 0).Centered().Text("", row);
        node.Add<PickerLabel>(label => label.text = text);
        return node.Object;
    }

    /// <summary>Three wheels for a day: 1038 wide, 640 high. They are put in the order of the player's language.</summary>
    /// <param name="context">The object above whose components can ask for the picker.</param>
    public static void DatePicker(this TemplateNode node, TemplateNode context)
    {
        context.Add<ObjectContext>();
        node.Row(12);
        var day = node.Child("Day").PreferredSize(264, 640).PickerWheel();
        var month = node.Child("Month").PreferredSize(486, 640).PickerWheel();
        var year = node.Child("Year").PreferredSize(264, 640).PickerWheel();
        var installer = context.Add<DatePickerInstaller>(installer => installer.LabelTemplate = node.PickerRow());
        (installer._dayViewport, installer._dayContent, installer._dayContainer) = day;
        (installer._monthViewport, installer._monthContent, installer._monthContainer) = month;
        (installer._yearViewport, installer._yearContent, installer._yearContainer) = year;
    }

    /// <summary>A month to choose a day from: 900 wide, 780 high.</summary>
    public static CalendarPicker Calendar(this TemplateNode node)
    {
        node.Well();
        var title = node.Child("Title").Rect(Anchor.Top, 0, -20, 560, 90).Text("", TextStyles.Section);
        var previous = node.Child("Previous").Rect(Anchor.TopLeft, 20, -10, 104, 104).RoundButton("kit/icons/chevron_left");
        var next = node.Child("Next").Rect(Anchor.TopRight, -20, -10, 104, 104).RoundButton("kit/icons/chevron_right");
        var mark = node.Child("Mark").Rect(Anchor.TopLeft, 0, 0, 108, 100).Centered();
        mark.Frame("kit/frames/panel_light", .5f).RaycastTarget = false;
        var days = new List<Button>();
        for (int i = 0; i < 42; i++)
        {
            var day = node.Child("Day").Rect(Anchor.TopLeft, 30 + i % 7 * 120, -130 - i / 7 * 105, 120, 105).Centered();
            day.Add<TouchArea>();
            day.Child("Text").Fill().Text("", TextStyles.Counter);
            days.Add(day.Add<Button>(button => button.Moves = false).Sounds(UISoundManager.MenuAudio.ButtonSoundNeutral2));
        }
        return node.Add<CalendarPicker>(calendar =>
            (calendar.Title, calendar.Previous, calendar.Next, calendar.Days, calendar.Mark) = (title, previous, next, days, mark.UIRect));
    }

    /// <summary>A calendar above, wheels for hours, minutes and seconds below, and a button back to now: 960 wide, 1520 high.</summary>
    public static TimePickerInstaller TimePicker(this TemplateNode node, string now)
    {
        node.Add<ObjectContext>();
        node.Child("Calendar").Rect(Anchor.Top, 0, 0, 900, 780).Calendar();
        var wheels = new Wheel[3];
        for (int i = 0; i < 3; i++) wheels[i] = node.Child("Wheel").Rect(Anchor.Top, (i - 1) * 310, -800, 290, 540).PickerWheel();
        node.Child("Band").Rect(Anchor.Top, 0, -1002, 960, 136).PickerBand();
        var button = node.Child("Now").Rect(Anchor.Bottom, 0, 0, 509, 140).Button(KitColor.Teal, now);
        return node.Add<TimePickerInstaller>(installer =>
        {
            (installer.HourViewport, installer.HourContent, installer.HourNumberContainer) = wheels[0];
            (installer.MinuteViewport, installer.MinuteContent, installer.MinuteNumberContainer) = wheels[1];
            (installer.SecondViewport, installer.SecondContent, installer.SecondNumberContainer) = wheels[2];
            (installer.LabelTemplate, installer.NowButton) = (node.PickerRow(), button);
        });
    }
}
