namespace Vell.Framework.Presentation;

/// <summary>Creates a time picker on its object, which needs its own <see cref="ObjectContext"/>.</summary>
public sealed class TimePickerInstaller : InstallerComponent
{
    // For each wheel: the viewport, the content that moves in it, and the part of the content that contains the rows.
    [Authored] public UIRect HourViewport = null!;
    [Authored] public UIRect HourContent = null!;
    [Authored] public UIRect HourNumberContainer = null!;
    [Authored] public UIRect MinuteViewport = null!;
    [Authored] public UIRect MinuteContent = null!;
    [Authored] public UIRect MinuteNumberContainer = null!;
    [Authored] public UIRect SecondViewport = null!;
    [Authored] public UIRect SecondContent = null!;
    [Authored] public UIRect SecondNumberContainer = null!;
    [Authored] public SceneObject LabelTemplate = null!;
    [Authored] public Button NowButton = null!;

    public override void InstallBindings()
    {
        PickerWheel.InstallRows(Container, LabelTemplate);
        Container.Bind<Button>().ToInstance(NowButton).WhenInjectedInto<TimePicker>();
        PickerWheel.Install(Container, "hour", HourViewport, HourContent, HourNumberContainer);
        PickerWheel.Install(Container, "minute", MinuteViewport, MinuteContent, MinuteNumberContainer);
        PickerWheel.Install(Container, "second", SecondViewport, SecondContent, SecondNumberContainer);
        // The date is picked with the calendar below this object.
        Container.Bind<IYearAndDayPicker>().To<YearAndDateWrapper>().ToNewComponentOn(Object).Single().Eager();
        Container.Bind<TimePicker>().ToNewComponentOn(Object).Single().Eager();
    }
}
