/*
 * Shows a single window with a button that leaves the game. Install first binds what the texts
 * need, then Build creates the camera, the input objects and a copy of the screen. The screen's
 * content comes from BuildScreen, which is tied to the same template path by its attribute.
 */
using Vell.Framework.Localization;
using Vell.Game.Menu;
using Vell.Framework.Online;

namespace Vell.App;

/// <summary>All that a second game shows while another one uses the same data: that it is open already, and a way out.</summary>
public static class OtherWindowScene
{
    public const string Name = "other_window";

    const string Template = "Prefabs/UI/OtherWindow";

    /// <summary>
    /// Has no Parent, so it can't rely on the bindings of the start and ignition scenes; Install
    /// binds language, texts and time itself.
    /// </summary>
    public static SceneDefinition Definition { get; } = new(Name, Build) { Install = Install };

    static void Install(Container container)
    {
        container.Install<LanguageInstaller>();
        container.Install<TextsInstaller>(VellSystemIgnitionInstaller.TextsFolder);
        container.Bind<ITimeService>().To<TimeService>().ToNewComponentOnNewObject().Single();
        // Texts are read while the screen is put together.
        container.Resolve<ILocalizationXMLDocProvider>();
    }

    static void Build(Scene scene)
    {
        scene.Create("Camera").Add<Camera>(camera => (camera.IsMain, camera.IsOrthographic, camera.Background) = (true, true, Palette.Night));
        PlayerInput.AddTo(scene);
        scene.Add(Copier.Copy(scene.World.Resources.Load<SceneObject>(Template)));
    }

    [Template(Template)]
    static void BuildScreen(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Messages);
        node.Child("Sky").Sky();
        var screen = node.Child("Screen").KeepSafe();
        screen.Child("Vell").At(562, 812, 0, 0).Add<SkeletonGraphic>(figure =>
            (figure.Data, figure.Scale) = (node.Resources.Load<SkeletonData>("fighters/vell"), 1));
        var window = screen.Child("Window").At(82, 780, 960, 580).Modal(Words.Menu("other_window_title"), 62);
        window.Child("Text").At(142, 924, 840, 190).Paragraph(Words.Menu("other_window_text"), TextStyles.Body with { Size = 46 });
        // The component that leaves sits on the screen's root node, and the button only calls its
        // method.
        window.Child("Close").At(262, 1146, 600, 160).Button(KitColor.Amber, Words.General("close")).Calls.Add(node.Add<WayOut>().Leave);
    }

    sealed class WayOut : Component
    {
        public void Leave() => World.Leave();
    }
}
