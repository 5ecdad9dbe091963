namespace Vell.Framework.Presentation;

/// <summary>A wheel whose middle row is the chosen one, as its parts.</summary>
public sealed record PickerWheel(
    ScrollAgent ScrollAgent, [Inject("gridcontent")] UIRect ContentPanel, ScrollAgentPaginationController PaginationController)
{
    /// <summary>From the top.</summary>
    public int Row => PaginationController.ActiveRow.Current;

    /// <summary>What all wheels of a picker share.</summary>
    public static void InstallRows(Container container, SceneObject labelTemplate)
    {
        var config = new ScrollAgentConfigurationService { PermitHorizontalLock = true, TranslationDeceleration = 800 };
        container.Bind<IScrollAgentConfigurationService>().ToInstance(config);
        container.BindPool<PickerLabel.Pool>().ToComponentOfTemplate(labelTemplate).Size(10).Doubling();
    }

    /// <summary>Binds the wheel under its id.</summary>
    /// <param name="rows">Within the content, which is longer by what lets the first and the last row stand in the middle.</param>
    public static void Install(Container container, string id, UIRect viewport, UIRect content, UIRect rows) =>
        container.Bind<PickerWheel>().ToSubContainer(wheel =>
        {
            wheel.Bind<UIRect>().ToInstance(viewport).Id("viewport");
            wheel.Bind<UIRect>().ToInstance(content).Id("content");
            wheel.Bind<UIRect>().ToInstance(rows).Id("gridcontent");
            wheel.Bind<IScrollAgentCoordinateService>().To<CoordinateServiceScrollRect>().Single();
            wheel.Bind<ScrollAgent>().ToNewComponentOn(viewport.Object).Single();
            wheel.Bind<ScrollAgentPaginationController, IPaginationService>().ToNewComponentOn(viewport.Object).Single();
            wheel.Bind<ScrollAgentUIController>().ToNewComponentOn(viewport.Object).Single().Eager();
            wheel.Bind<PickerWheel>().Single();
        }).Id(id);
}
