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
        Assert.Equal((scene.Test.World.Time.UtcNow.Date, false), (picker.PickedDate.Current, modal.confirmButton.Interactable));

        day.SetActiveRow(30);
        Assert.False(modal.confirmButton.Interactable);
        year.SetActiveRow(113);
        Assert.Equal((new DateTime(2028, 1, 31), true), (picker.PickedDate.Current, modal.confirmButton.Interactable));
        month.SetActiveRow(1);
        Assert.Equal((new DateTime(2028, 2, 29), 29), (picker.PickedDate.Current, day.TotalRows));
    }
}
