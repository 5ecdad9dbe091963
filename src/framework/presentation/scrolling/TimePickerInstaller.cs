namespace Vell.Framework.Presentation;

/// <summary>Puts a time picker together on its object, which needs a context of its own.</summary>
public sealed class TimePickerInstaller : InstallerComponent
{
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

    /// <summary>A wheel.</summary>
    public sealed record ScrollableContent(
        ScrollAgent ScrollAgent, [Inject("gridcontent")] UIRect ContentPanel, ScrollAgentPaginationController PaginationController);

    public override void InstallBindings()
    {
        var config = new ScrollAgentConfigurationService { PermitHorizontalLock = true, TranslationDeceleration = 800 };
        Container.Bind<IScrollAgentConfigurationService>().ToInstance(config);
        Container.BindPool<TimePickerLabel.Pool>().ToComponentOfTemplate(LabelTemplate).Size(10).Doubling();
        Container.Bind<Button>().ToInstance(NowButton).WhenInjectedInto<TimePicker>();
        BindWheel("hour", HourViewport, HourContent, HourNumberContainer);
        BindWheel("minute", MinuteViewport, MinuteContent, MinuteNumberContainer);
        BindWheel("second", SecondViewport, SecondContent, SecondNumberContainer);
        Container.Bind<IYearAndDayPicker>().To<YearAndDateWrapper>().ToNewComponentOn(Object).Single().Eager();
        Container.Bind<TimePicker>().ToNewComponentOn(Object).Single().Eager();
    }

    void BindWheel(string id, UIRect viewport, UIRect content, UIRect numbers) => Container.Bind<ScrollableContent>().ToSubContainer(wheel =>
    {
        wheel.Bind<UIRect>().ToInstance(viewport).Id("viewport");
        wheel.Bind<UIRect>().ToInstance(content).Id("content");
        wheel.Bind<UIRect>().ToInstance(numbers).Id("gridcontent");
        wheel.Bind<IScrollAgentCoordinateService>().To<CoordinateServiceScrollRect>().Single();
        wheel.Bind<ScrollAgent>().ToNewComponentOn(viewport.Object).Single();
        wheel.Bind<ScrollAgentPaginationController, IPaginationService>().ToNewComponentOn(viewport.Object).Single();
        wheel.Bind<ScrollAgentUIController>().ToNewComponentOn(viewport.Object).Single().Eager();
        wheel.Bind<ScrollableContent>().Single();
    }).Id(id);
}
