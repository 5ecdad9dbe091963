using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>The scene that shows every widget and effect by itself: <c>./play --scene gallery</c>.</summary>
public sealed class Gallery : Component
{
    public const string SceneName = "gallery";

    public static readonly GalleryPage[] Pages =
    [
        new ButtonsPage(), new FieldsPage(), new PanelsPage(), new ModalPage(), new OptionsPage(), new TextPage(), new MarkupPage(), new RowsPage(),
        new MaterialsPage(), new ParticlesPage(), new AnimationPage(), new TimelinePage(), new QueuePage(), new FightersPage(), new SoundsPage(),
        new CamerasPage(), new DepthPage(),
        new MapPage(), new TimePage(),
        new CrowdPage(),
        new PausePage(), new HudPage(), new CollectionPage(), new DialoguePage(),
        new BattlePage(), new BattleStartPage(), new FirstAlienPage(), new SwapPage(),
    ];

    TemplateNode index = null!;

    /// <summary>The open page; null: the list shows.</summary>
    public SceneObject? Current { get; private set; }

    public static SceneDefinition Scene { get; } = new(SceneName, Build) { Install = GalleryServices.Install };

    public void Open(GalleryPage page)
    {
        Close();
        var node = Screen(page.Name);
        page.Build(node);
        node.Child("Back").At(28, 40, 120, 120).RoundButton("kit/icons/back").OnClick += Close;
        Object.Scene!.Container.InjectTree(node.Object);
        Current = Place(node);
        index.Object.SetActive(false);
        page.Opened(Current);
    }

    public void Close()
    {
        Current?.Destroy();
        Current = null;
        index.Object.SetActive(true);
    }

    protected override void Created()
    {
        index = Screen("Gallery");
        var rows = index.Child("Pages").Area(42, 220, 1041, 1982).ScrollRows(16, out var content, new(0, 10, 0, 60));
        var row = content.Child("Page").Rect(Anchor.Top, 0, 0, 1041, 150);
        row.Tile();
        row.Child("Text").Fill(60, 0, 60, 8).Text("", TextStyles.Section, TextAlign.Left);
        rows.Row = row.Object;
        Place(index);
        rows.Show(Pages.Length, static (row, i) => row.GetInChildren<Label>()!.Text = Pages[i].Name,
            row => row.Get<Button>()!.OnClick += () => Open(Pages[rows.IndexOf(row)]));
    }

    TemplateNode Screen(string title)
    {
        var node = new TemplateNode(new SceneObject(title), "gallery/" + title, World.Resources).Layer(Layers.UI).Fill();
        node.Child("Sky").Sky();
        node.Child("Title").At(182, 30, 760, 140).TitlePanel(title);
        return node;
    }

    SceneObject Place(TemplateNode node)
    {
        node.Transform.SetParent(Transform, keepWorldPlace: false);
        return node.Object;
    }

    static void Build(Scene scene)
    {
        scene.Create("Camera").Add<Camera>(camera => (camera.IsMain, camera.IsOrthographic, camera.Background) = (true, true, Color.FromHex("#120B30")));
        var events = scene.Create("Events");
        events.Add<EventSystem>();
        events.Add<TouchModule>();
        var canvas = scene.Create("Canvas");
        canvas.Layer = Layers.UI;
        canvas.Add<Canvas>();
        canvas.Add<Gallery>();
    }
}
