namespace Vell.Framework.Presentation;

/// <summary>Creates a date picker on its object, which needs its own <see cref="ObjectContext"/>.</summary>
public sealed class DatePickerInstaller : InstallerComponent
{
    // For each wheel: the viewport, the content that moves in it, and the part of the content that contains the rows.
    [Authored] public UIRect _monthViewport = null!;
    [Authored] public UIRect _monthContent = null!;
    [Authored] public UIRect _monthContainer = null!;
    [Authored] public UIRect _dayViewport = null!;
    [Authored] public UIRect _dayContent = null!;
    [Authored] public UIRect _dayContainer = null!;
    [Authored] public UIRect _yearViewport = null!;
    [Authored] public UIRect _yearContent = null!;
    [Authored] public UIRect _yearContainer = null!;
    [Authored] public SceneObject LabelTemplate = null!;

    public override void InstallBindings()
    {
        PickerWheel.InstallRows(Container, LabelTemplate);
        PickerWheel.Install(Container, "month", _monthViewport, _monthContent, _monthContainer);
        PickerWheel.Install(Container, "day", _dayViewport, _dayContent, _dayContainer);
        PickerWheel.Install(Container, "year", _yearViewport, _yearContent, _yearContainer);
        Container.Bind<DatePicker>().ToNewComponentOn(Object).Single().Eager();
    }
}
