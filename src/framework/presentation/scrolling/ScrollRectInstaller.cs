namespace Vell.Framework.Presentation;

/// <summary>Makes a rectangle with larger content a view that can be panned and zoomed. Each view needs its own <see cref="ObjectContext"/>.</summary>
public sealed class ScrollRectInstaller : InstallerComponent
{
    [Authored] public UIRect Viewport = null!;
    [Authored] public UIRect Content = null!;
    [Authored] public float MaxMagnification = 1;
    [Authored] public float MinMagnification = .001f;

    /// <summary>The number of mouse wheel steps between the lowest and the highest magnification.</summary>
    [Authored] public int NumMouseWheelScrollIncrements = 10;
    [Authored] public SerializableScrollAgentConfig Config = new();

    public sealed class SerializableScrollAgentConfig
    {
        [Authored] public bool PermitHorizontalLock;
        [Authored] public bool PermitVerticalLock;
        [Authored] public bool HardClamp;
        [Authored] public bool PermitPanning = true;
        [Authored] public bool PermitZooming;
        [Authored] public bool UseDragThreshold = true;
        [Authored] public float TranslationDeceleration = 200;
        [Authored] public Vector2 FocusAnchorPoint = new(.5f);
    }

    /// <summary>Reads the authored values on every access, so that changes take effect at once.</summary>
    public sealed class ScrollAgentConfig(
        SerializableScrollAgentConfig config, ScrollAgentInputParadigm inputParadigm = ScrollAgentInputParadigm.TouchScreen)
        : IScrollAgentConfigurationService
    {
        public bool PermitHorizontalLock => config.PermitHorizontalLock;
        public bool PermitVerticalLock => config.PermitVerticalLock;
        public bool HardClamp => config.HardClamp;
        public bool PermitPanning => config.PermitPanning;
        public bool PermitZooming => config.PermitZooming;
        public bool UseDragThreshold => config.UseDragThreshold;
        public ScrollAgentInputParadigm InputParadigm { get; set; } = inputParadigm;
        public float TranslationDeceleration => config.TranslationDeceleration;
        public Vector2 FocusAnchorPoint => config.FocusAnchorPoint;
    }

    public override void InstallBindings()
    {
        Container.Bind<UIRect>().ToInstance(Viewport).Id("viewport");
        Container.Bind<UIRect>().ToInstance(Content).Id("content");
        Container.Bind<SerializableScrollAgentConfig>().ToInstance(Config).WhenInjectedInto<ScrollAgentConfig>();
        Container.BindInterfacesOf<ScrollAgentConfig>().Single();
        Container.Bind<ScrollAgent>().ToNewComponentOn(Viewport.Object).Single();
        Container.Bind<float>().ToInstance(MinMagnification).Id("minMagnification").WhenInjectedInto<CoordinateServiceScrollRect>();
        Container.Bind<float>().ToInstance(MaxMagnification).Id("maxMagnification").WhenInjectedInto<CoordinateServiceScrollRect>();
        Container.Bind<IScrollAgentCoordinateService>().To<CoordinateServiceScrollRect>().Single();
        Container.Bind<ScrollAgentUIController>().ToNewComponentOn(Viewport.Object).Single().Eager();
        Container.Bind<int>().ToInstance(NumMouseWheelScrollIncrements).Id("increments");
        Container.Bind<ScrollAgentMouseWheelController>().ToNewComponentOn(Viewport.Object).Single().Eager();
    }
}
