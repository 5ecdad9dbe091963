using System.Globalization;
using Vell.Framework.Presentation;
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Tests.Menu;

public sealed class TimePickerTests : IDisposable
{
    readonly TestScreen screen = new(new MatchGameTouchInputModule());
    readonly TimePicker picker;
    readonly SceneObject node;

    public TimePickerTests()
    {
        node = screen.Canvas.CreateChild("Picker", isRect: true);
        node.SetActive(false);
        new TemplateNode(node, "test", screen.World.Resources).Rect(Anchor.Top, 0, 0, 960, 1520).TimePicker("Now");
        screen.Test.Scene.Container.InjectTree(node);
        node.SetActive(true);
        picker = node.Get<TimePicker>()!;
        screen.Step(30);
    }

    DateTime Now => screen.World.Time.UtcNow;

    public void Dispose() => screen.Dispose();

    [Fact]
    public void The_time_picker_follows_the_clock_until_the_player_picks_another_time()
    {
        var button = node.Transform.Find("Now")!.Object.Get<Button>()!;
        Assert.Equal((Now, false), (picker.PickedTime.Current, button.Interactable));

        // The second wheel shows the minutes, in rows about 120 units high. Turns it by one minute, in the direction in which there certainly is another one.
        var wheels = node.GetAllInChildren<ScrollAgentPaginationController>();
        int minute = wheels[1].ActiveRow.Current;
        int direction = minute < 30 ? 1 : -1;
        float endOfDrag = 1100 - direction * 120;
        screen.Drag((563, 1100), (563, endOfDrag), frames: 20);
        // The finger rests before it is lifted, so that the wheel doesn't roll on.
        screen.Step(10);
        screen.Touch(TouchPhase.Ended, 563, endOfDrag);
        screen.Step(60);
        Assert.Equal(minute + direction, picker.PickedTime.Current.Minute);
        Assert.True(button.Interactable);

        var calendar = node.GetInChildren<CalendarPicker>()!;
        calendar.Next.Click();
        calendar.Days[10].Click();
        var nextMonth = Now.AddMonths(1);
        Assert.Equal((nextMonth.Year, nextMonth.Month), (picker.PickedTime.Current.Year, picker.PickedTime.Current.Month));
        Assert.Equal(calendar.SelectedDate, picker.PickedTime.Current.Date);

        button.Click();
        Assert.Equal(Now, picker.PickedTime.Current);

        // Turning a wheel must not bring back the day that was chosen before.
        screen.Scroll(563, 1100, notches: -1);
        Assert.Equal((Now.Date, true), (picker.PickedTime.Current.Date, button.Interactable));
    }

    /// <summary>The culture ar-SA has another calendar, with other months, which ends in 2077.</summary>
    [Fact]
    public void The_calendar_names_the_month_in_the_language_of_the_game_whatever_the_culture()
    {
        CultureInfo.CurrentCulture = new("ar-SA");
        var calendar = node.GetInChildren<CalendarPicker>()!;
        calendar.SelectedDate = new(2090, 5, 17);
        Assert.Equal("2090 May", calendar.Title.Text);
    }
}
