using Vell.Framework.Localization;
using Vell.Framework.Online;
using Vell.Game.Menu;

namespace Vell.App;

/// <summary>The path of a folder in which nothing can be stored.</summary>
public sealed record UnwritableFolder(string Path);

/// <summary>The scenes that are shown when the game can't start. Each gives the reason and has a button to leave.</summary>
public static class NoticeScenes
{
    const string OtherWindowTemplate = "Prefabs/UI/OtherWindow", ClosedFolderTemplate = "Prefabs/UI/ClosedFolder";

    /// <summary>Shown when another running game uses the same data.</summary>
    public static SceneDefinition OtherWindow { get; } = Define("other_window", OtherWindowTemplate);

    /// <summary>Shown when nothing can be stored. A <see cref="Vell.App.UnwritableFolder"/> that is bound in the world's container names the folder.</summary>
    public static SceneDefinition ClosedFolder { get; } = Define("closed_folder", ClosedFolderTemplate);

    static SceneDefinition Define(string name, string template) => new(name, scene => Build(scene, template)) { Install = Install };

    static void Install(Container container)
    {
        container.Install<LanguageInstaller>();
        container.Install<TextsInstaller>(VellSystemIgnitionInstaller.TextsFolder);
        container.Bind<ITimeService>().To<TimeService>().ToNewComponentOnNewObject().Single();
        // Loads the texts now, as they are needed while the screen is being built.
        container.Resolve<ILocalizationXMLDocProvider>();
    }

    static void Build(Scene scene, string template)
    {
        scene.Create("Camera").Add<Camera>(camera => (camera.IsMain, camera.IsOrthographic, camera.Background) = (true, true, Palette.Night));
        PlayerInput.AddTo(scene);
        scene.Add(Copier.Copy(scene.World.Resources.Load<SceneObject>(template)));
    }

    [Template(OtherWindowTemplate)]
    static void BuildOtherWindow(TemplateNode node) =>
        BuildWindow(node, "other_window_title").Child("Text").At(142, 924, 840, 190).Paragraph(UIText.Menu("other_window_text"), TextStyles.Body with { Size = 46 });

    [Template(ClosedFolderTemplate)]
    static void BuildClosedFolder(TemplateNode node)
    {
        var window = BuildWindow(node, "closed_folder_title");
        window.Child("Text").At(142, 910, 840, 120).Paragraph(UIText.Menu("closed_folder_text"), TextStyles.Body with { Size = 46 });
        var path = window.Child("Path").At(142, 1030, 840, 100).Paragraph("", TextStyles.Body with { Size = 38 });
        path.Markup = false;
        path.Object.Add<FolderPathLabel>(name => name.label = path);
    }

    static TemplateNode BuildWindow(TemplateNode node, string title)
    {
        node.Canvas(ScreenLayer.Messages);
        node.Child("Sky").Sky();
        var screen = node.Child("Screen").KeepInSafeArea();
        screen.Child("Vell").At(562, 812, 0, 0).Add<SkeletonGraphic>(figure =>
            (figure.Data, figure.Scale) = (node.Resources.Load<SkeletonData>("fighters/vell"), 1));
        var window = screen.Child("Window").At(82, 780, 960, 580).Modal(UIText.Menu(title), 62);
        window.Child("Close").At(262, 1146, 600, 160).Button(KitColor.Amber, UIText.General("close")).Calls.Add(node.Add<GameExit>().Leave);
        return window;
    }

    sealed class GameExit : Component
    {
        public void Leave() => World.Leave();
    }

    sealed class FolderPathLabel : Component
    {
        [Authored] internal Label label = null!;
        [InjectOptional] readonly UnwritableFolder? folder;

        protected override void Start() => label.Text = folder?.Path ?? World.Device.DataFolder;
    }
}
