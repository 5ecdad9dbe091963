namespace Vell.Game.Menu;

/// <summary>Wheels and calendars, in the look of the drawing kit.</summary>
public static class KitPickers
{
    const float RowHeight = 100;

    /// <summary>The parts of a wheel, for whoever installs it.</summary>
    public readonly record struct Wheel(UIRect Viewport, UIRect Content, UIRect Numbers);

    /// <summary>A window onto rows of text; the one in the middle is chosen. An odd number of rows shows well.</summary>
    public static Wheel PickerWheel(this TemplateNode node, int rows)
    {
        node.Well();
        var view = node.Child("Window").Fill(10, 10, 10, 10);
        view.Add<TouchArea>();
        view.Add<RectMask>();
        // Free space at both ends, so that the first and the last row can stand in the middle.
        float free = (node.UIRect.SizeDelta.Y - 20 - RowHeight) / 2;
        var content = view.Child("Content").Rect(Anchor.Center, 0, 0, node.UIRect.SizeDelta.X - 20, rows * RowHeight + free * 2);
        var numbers = content.Child("Numbers").Fill(0, free, 0, free);
        numbers.Column(0);
        node.Child("Chosen").Strip(Anchor.Center, RowHeight, 0, 16, 16).Frame("kit/frames/panel_light", .6f).RaycastTarget = false;
        node.Object.Transform.Find("Chosen")!.SetAsFirstSibling();
        return new(view.UIRect, content.UIRect, numbers.UIRect);
    }

    /// <summary>One of the texts on a wheel.</summary>
    public static Label PickerRow(this TemplateNode node, float width) =>
        node.Wish(width, RowHeight).Text("", TextStyles.Counter with { Size = 52 });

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

    /// <summary>A calendar above, wheels for hours, minutes and seconds below, and a button back to now: 960 wide, 1500 high.</summary>
    public static TimePickerInstaller TimePicker(this TemplateNode node, string now)
    {
        node.Add<ObjectContext>();
        node.Child("Calendar").Rect(Anchor.Top, 0, 0, 900, 780).Calendar();
        var wheels = new Wheel[3];
        for (int i = 0; i < 3; i++) wheels[i] = node.Child("Wheel").Rect(Anchor.Top, (i - 1) * 310, -810, 280, 520).PickerWheel(i == 0 ? 24 : 60);
        var button = node.Child("Now").Rect(Anchor.Bottom, 0, 0, 509, 140).Button(KitColor.Teal, now);
        var row = new TemplateNode(new SceneObject("Row", isRect: true), node.TemplatePath, node.Resources).Layer(Layers.UI);
        var text = row.PickerRow(260);
        row.Add<TimePickerLabel>(label => label.text = text);
        return node.Add<TimePickerInstaller>(installer =>
        {
            (installer.HourViewport, installer.HourContent, installer.HourNumberContainer) = (wheels[0].Viewport, wheels[0].Content, wheels[0].Numbers);
            (installer.MinuteViewport, installer.MinuteContent, installer.MinuteNumberContainer) =
                (wheels[1].Viewport, wheels[1].Content, wheels[1].Numbers);
            (installer.SecondViewport, installer.SecondContent, installer.SecondNumberContainer) =
                (wheels[2].Viewport, wheels[2].Content, wheels[2].Numbers);
            (installer.LabelTemplate, installer.NowButton) = (row.Object, button);
        });
    }
}
