namespace Vell.Framework.Presentation;

/// <summary>The parts of a wheel whose middle row is the selected one.</summary>
public sealed record PickerWheel(
    ScrollAgent ScrollAgent, [Inject("gridcontent")] UIRect ContentPanel, ScrollAgentPaginationController PaginationController)
{
    /// <summary>The index of the selected row, counted from the top.</summary>
    public int Row => PaginationController.ActiveRow.Current;

    /// <summary>Binds the services that all wheels of a picker share.</summary>
    public static void InstallRows(Container container, SceneObject labelTemplate)
    {
        var config = new ScrollAgentConfigurationService { PermitHorizontalLock = true, TranslationDeceleration = 800 };
        container.Bind<IScrollAgentConfigurationService>().ToInstance(config);
        container.BindPool<PickerLabel.Pool>().ToComponentOfTemplate(labelTemplate).Size(10).Doubling();
    }

    /// <summary>Binds the wheel with the given ID.</summary>
    /// <param name="rows">
    /// The part of the content that contains the rows. The content is longer, so that the first and the last row can be in the middle, too.
    /// </param>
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
