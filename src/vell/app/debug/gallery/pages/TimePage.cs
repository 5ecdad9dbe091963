using System.Globalization;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>The wheels and the calendar for choosing a date and time.</summary>
sealed class TimePage : GalleryPage
{
    public override string Name => "Time picker";

    public override void Build(TemplateNode page)
    {
        page.Child("Picker").Rect(Anchor.Top, 0, -220, 960, 1520).TimePicker("Now");
        var text = page.Child("Picked").Rect(Anchor.Top, 0, -1780, 1041, 90).Text("", TextStyles.Section);
        text.Object.Add<PickedTime>();
    }

    public override void Interact(SceneObject page)
    {
        // The wheels for hours, minutes and seconds.
        var wheels = page.GetAllInChildren<ScrollAgentPaginationController>();
        wheels[1].SetActiveRow(30);
    }

    /// <summary>Shows the chosen date and time.</summary>
    sealed class PickedTime : Component
    {
        TimePicker? picker;

        protected override void Frame()
        {
            picker ??= Transform.Parent!.Object.GetInChildren<TimePicker>();
            if (picker != null) Get<Label>()!.Text = string.Create(CultureInfo.InvariantCulture, $"{picker.PickedTime.Current:yyyy-MM-dd HH:mm:ss}");
        }
    }
}
