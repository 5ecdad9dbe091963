using Vell.Framework.Data;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>The scene that shows every widget and effect by itself: <c>./play --scene gallery</c>.</summary>
public sealed class Gallery : Component
{
    public const string SceneName = "gallery";

    const string Arriving = "Arriving", Returning = "Returning";

    /// <summary>One page for each class with a parameterless constructor, and the pages that come in families.</summary>
    public static readonly GalleryPage[] Pages =
    [
        .. typeof(GalleryPage).Assembly.GetTypes()
            .Where(static type => type.IsSubclassOf(typeof(GalleryPage)) && type.GetConstructor([]) != null)
            .Select(static type => (GalleryPage)Activator.CreateInstance(type)!).Concat(OnlinePage.All).Concat(AdsPage.All)
            .OrderBy(static page => page.Name, StringComparer.Ordinal),
    ];

    // The empty paths mean the animated object itself.
    static readonly StateMachine screenAnimation = new StateMachine("Screen")
        .State(Arriving, new Clip(.26f).Fade("", (0, 0), (.16f, 1)).Move("", (0, new Vector2(140, 0)), (.26f, Vector2.Zero, Ease.Out)))
        .State(Returning, new Clip(.26f).Fade("", (0, 0), (.16f, 1)).Move("", (0, new Vector2(-140, 0)), (.26f, Vector2.Zero, Ease.Out)));

    TemplateNode pageList = null!;

    /// <summary>The open page, or null while the list is shown.</summary>
    public SceneObject? Current { get; private set; }

    public static SceneDefinition Scene { get; } = new(SceneName, Build) { Install = GalleryServices.Install };

    public void Open(GalleryPage page)
    {
        Close();
        var node = CreateScreen(page.Name);
        page.Build(node);
        node.Child("Back").At(28, 40, 120, 120).RoundButton("kit/icons/back").OnClick += Close;
        Current = AddToScene(node);
        pageList.Object.SetActive(false);
        page.Opened(Current);
    }

    public void Close()
    {
        if (Current == null) return;
        // Ends all effects at once, also outside of the page: a released effect detaches from it, to play to its end.
        foreach (var root in Object.Scene!.Roots.ToArray())
            foreach (var effect in root.GetAllInChildren<ParticleEffect>()) effect.BeginRelease(finishInstantly: true).Finish();
        Current.Destroy();
        Current = null;
        pageList.Object.SetActive(true);
        pageList.Object.Get<Animator>()!.Play(Returning);
    }

    protected override void Created()
    {
        var sky = new TemplateNode(new SceneObject("Sky"), "gallery/sky", World.Resources).Layer(Layers.UI).Fill();
        // No planets: in front of them, the small things on a page would be hard to see.
        sky.Sky(hasPlanets: false);
        AddToScene(sky);
        pageList = CreateScreen("Gallery");
        var rows = pageList.Child("Pages").StretchingArea(42, 220, 1041, 1982).ScrollRows(16, out var content, new(0, 10, 0, 60));
        var row = content.Child("Page").Rect(Anchor.Top, 0, 0, 1041, 150);
        row.MakeTappable();
        row.Child("Text").Fill(60, 0, 60, 8).Text("", TextStyles.Section, TextAlign.Left);
        rows.Row = row.Object;
        AddToScene(pageList);
        // Returns to the list after a failure, where the real game would restart.
        Object.Scene!.Container.Signals.Subscribe<RequestRestartGameSignal>(_ => Close());
        rows.Show(Pages.Length, static (row, i) => row.GetInChildren<Label>()!.Text = Pages[i].Name,
            row => row.Get<Button>()!.OnClick += () => Open(Pages[rows.IndexOf(row)]));
    }

    TemplateNode CreateScreen(string title)
    {
        var node = new TemplateNode(new SceneObject(title), "gallery/" + title, World.Resources).Layer(Layers.UI).Fill();
        node.Add<CanvasGroup>();
        node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (screenAnimation, true));
        node.Child("Title").At(182, 30, 760, 140).TitlePanel(title);
        return node;
    }

    SceneObject AddToScene(TemplateNode node)
    {
        Object.Scene!.Container.InjectTree(node.Object);
        node.Transform.SetParent(Transform, keepWorldPlace: false);
        return node.Object;
    }

    static void Build(Scene scene)
    {
        scene.Create("Camera").Add<Camera>(camera =>
        {
            (camera.IsMain, camera.IsOrthographic, camera.Background) = (true, true, Palette.Night);
            // The map layer is reserved for pages that render something into a picture.
            camera.LayerMask &= ~Layers.Mask(Layers.Map);
        });
        PlayerInput.AddTo(scene);
        var canvas = scene.Create("Canvas");
        canvas.Layer = Layers.UI;
        canvas.Add<Canvas>();
        canvas.Add<Gallery>();
    }
}
