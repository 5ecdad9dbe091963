namespace Vell.Framework.Presentation;

/// <summary>Makes a rectangle with larger content a view that can be panned and zoomed. Each view needs its own <see cref="ObjectContext"/>.</summary>
public sealed class ScrollRectInstaller : InstallerComponent
{
    [Authored] public UIRect Viewport = null!;
    [Authored] public UIRect Content = null!;
    [Authored] public float MaxMagnification = 1;
    [Authored] public float MinMagnification = .001f;

    /// <summary>The number of levels through which the mouse wheel zooms, including the lowest and the highest magnification.</summary>
    [Authored] public int NumMouseWheelScrollIncrements = 10;
    [Authored] public SerializableScrollAgentConfig Config = new();

    public sealed class SerializableScrollAgentConfig
    {
        /// <summary>Whether the content is always fixed at its horizontal centre.</summary>
        [Authored] public bool PermitHorizontalLock;

        /// <summary>Whether the content is always fixed at its vertical centre.</summary>
        [Authored] public bool PermitVerticalLock;

        /// <summary>Whether the content stops exactly at its edges. If false, it can be stretched beyond them.</summary>
        [Authored] public bool HardClamp;
        [Authored] public bool PermitPanning = true;
        [Authored] public bool PermitZooming;
        [Authored] public bool UseDragThreshold = true;

        /// <summary>The deceleration of the content after its release, in units per second squared.</summary>
        [Authored] public float TranslationDeceleration = 200;

        /// <summary>The point of the visible area that counts as its position, as fractions of its size. By default its centre.</summary>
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
