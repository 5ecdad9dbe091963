using Vell.Framework.Presentation;
using Vell.Game.Profile;
using Vell.Tests.Menu;

namespace Vell.Tests.Profile;

public class AgeGateModalTests
{
    [Fact]
    public void The_birthday_picker_accepts_only_existing_days_in_the_past()
    {
        using var scene = new TestServiceScene();
        var modal = scene.Services.Resolve<AgeGateModal.Factory>().Create();
        scene.Test.RunSeconds(.5);
        var picker = modal.Object.Get<DatePicker>()!;
        // An English date begins with the month.
        var wheels = modal.Object.GetAllInChildren<ScrollAgentPaginationController>();
        var (month, day, year) = (wheels[0], wheels[1], wheels[2]);
        Assert.Equal((12, 31, 116), (month.TotalRows, day.TotalRows, year.TotalRows));
        // The picker starts with today, which is 1 January 2030 for the test's clock.
        Assert.Equal(scene.Test.World.Time.UtcNow.Date, picker.PickedDate.Current);
        Assert.False(modal.confirmButton.Interactable);

        // 31 January is in the future.
        day.SetActiveRow(30);
        Assert.False(modal.confirmButton.Interactable);
        // The last of the 116 rows is 2030, so this is 2028.
        year.SetActiveRow(113);
        Assert.Equal(new(2028, 1, 31), picker.PickedDate.Current);
        Assert.True(modal.confirmButton.Interactable);
        // The day becomes the last one of February.
        month.SetActiveRow(1);
        Assert.Equal(new(2028, 2, 29), picker.PickedDate.Current);
        Assert.Equal(29, day.TotalRows);
        // March has the chosen day again.
        month.SetActiveRow(2);
        Assert.Equal(new(2028, 3, 31), picker.PickedDate.Current);
    }
}
