using Vell.Game.Services;

namespace Vell.Game.Menu;

/// <summary>Builds wheels and calendars to pick a date or a time, in the game's common look.</summary>
public static class KitPickers
{
    const float RowHeight = 114;
    const int DaysPerWeek = 7, ShownWeeks = 6;

    static readonly TextStyle rowStyle = TextStyles.Counter with { Size = 58, Fill = Palette.PaleLilac }, selectedRowStyle = TextStyles.Display(58);

    /// <summary>The parts of a wheel, which a picker's installer needs.</summary>
    public readonly record struct Wheel(UIRect Viewport, UIRect Content, UIRect Rows);

    /// <summary>Builds a wheel with rows of text. The row in the middle is the selected one.</summary>
    public static Wheel PickerWheel(this TemplateNode node)
    {
        node.Frame("kit/frames/wheel");
        var viewport = node.Child("Window").Fill(8, 10, 8, 10);
        viewport.Add<TouchArea>();
        viewport.Add<RectMask>();
        // Free space at both ends, so that the first and the last row can stand in the middle. The frame takes 20 of the height.
        int freeSpace = (int)(node.UIRect.SizeDelta.Y - 20 - RowHeight) / 2;
        var content = viewport.Child("Content").Strip(Anchor.Center, RowHeight);
        content.Column(0).Padding = new(0, freeSpace, 0, freeSpace);
        content.Add<SizeFitter>(fitter => fitter.FitsHeight = true);
        var rows = content.Child("Rows");
        rows.Add<LayoutElement>(element => element.FlexibleWidth = 1);
        rows.Column(0).ExpandsWidth = true;
        rows.Add<PickerDrum>(drum => (drum.window, drum.style, drum.chosenStyle) = (viewport.UIRect, rowStyle, selectedRowStyle));
        node.Child("Shade").Fill(2, 2, 2, 2).Frame("kit/frames/wheel_shade").RaycastTarget = false;
        return new(viewport.UIRect, content.UIRect, rows.UIRect);
    }

    /// <summary>Builds the band, 136 high, that marks the selected row of all wheels behind it.</summary>
    public static void PickerBand(this TemplateNode node) => node.Frame("kit/frames/wheel_band").RaycastTarget = false;

    /// <summary>Creates the template of the wheels' rows.</summary>
    static SceneObject PickerRow(this TemplateNode picker)
    {
        var node = new TemplateNode(new SceneObject("Row", isRect: true), picker.TemplatePath, picker.Resources).Layer(Layers.UI).PreferredSize(0, RowHeight);
        var text = node.Child("Text").Fill(8, 0, 8, 0).Centered().Text("", rowStyle);
        node.Add<PickerLabel>(label => label.text = text);
        return node.Object;
    }

    /// <summary>Builds three wheels to pick a date, 1038 wide and 640 high. The picker arranges them in the order of the player's language.</summary>
    /// <param name="context">An object further up in the hierarchy. All components below it can have the picker injected.</param>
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

    /// <summary>Builds a calendar to pick a day of a month, 900 wide and 780 high.</summary>
    public static CalendarPicker Calendar(this TemplateNode node)
    {
        node.Well();
        var title = node.Child("Title").Rect(Anchor.Top, 0, -20, 560, 90).Text("", TextStyles.Section);
        var previous = node.Child("Previous").Rect(Anchor.TopLeft, 20, -10, 104, 104).RoundButton("kit/icons/chevron_left");
        var next = node.Child("Next").Rect(Anchor.TopRight, -20, -10, 104, 104).RoundButton("kit/icons/chevron_right");
        var mark = node.Child("Mark").Rect(Anchor.TopLeft, 0, 0, 108, 100).Centered();
        mark.Frame("kit/frames/panel_light", .5f).RaycastTarget = false;
        var days = new List<Button>();
        for (int i = 0; i < ShownWeeks * DaysPerWeek; i++)
        {
            var day = node.Child("Day").Rect(Anchor.TopLeft, 30 + i % DaysPerWeek * 120, -130 - i / DaysPerWeek * 105, 120, 105).Centered();
            day.Add<TouchArea>();
            day.Child("Text").Fill().Text("", TextStyles.Counter);
            days.Add(day.Add<Button>(button => button.Moves = false).Sounds(UISoundManager.MenuAudio.ButtonSoundNeutral2));
        }
        return node.Add<CalendarPicker>(calendar =>
            (calendar.Title, calendar.Previous, calendar.Next, calendar.Days, calendar.Mark) = (title, previous, next, days, mark.UIRect));
    }

    /// <summary>Builds a calendar above wheels for the time, 960 wide and 1520 high, with a button that returns to the current time.</summary>
    public static TimePickerInstaller TimePicker(this TemplateNode node, string nowText)
    {
        node.Add<ObjectContext>();
        node.Child("Calendar").Rect(Anchor.Top, 0, 0, 900, 780).Calendar();
        var wheels = new Wheel[3];
        for (int i = 0; i < 3; i++) wheels[i] = node.Child("Wheel").Rect(Anchor.Top, (i - 1) * 310, -800, 290, 540).PickerWheel();
        node.Child("Band").Rect(Anchor.Top, 0, -1002, 960, 136).PickerBand();
        var button = node.Child("Now").Rect(Anchor.Bottom, 0, 0, 509, 140).Button(KitColor.Teal, nowText);
        return node.Add<TimePickerInstaller>(installer =>
        {
            (installer.HourViewport, installer.HourContent, installer.HourNumberContainer) = wheels[0];
            (installer.MinuteViewport, installer.MinuteContent, installer.MinuteNumberContainer) = wheels[1];
            (installer.SecondViewport, installer.SecondContent, installer.SecondNumberContainer) = wheels[2];
            (installer.LabelTemplate, installer.NowButton) = (node.PickerRow(), button);
        });
    }
}
