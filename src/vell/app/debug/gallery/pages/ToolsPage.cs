using Kestra.Vantrel.Util;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Small tools for building and trying out scenes.</summary>
sealed class ToolsPage : GalleryPage
{
    const string Card = "Prefabs/Gallery/SharedCard", Shared = "card";

    public override string Name => "Tools for scenes";

    public override void Build(TemplateNode page)
    {
        var rate = page.Child("Rate").At(42, 220, 1041, 110).Text("", TextStyles.Section);
        rate.Object.Add<PerformanceTracker>();
        rate.Object.Add<Rate>();
        page.Child("Hint").At(42, 330, 1041, 60).Text("K stores a picture of the screen", TextStyles.Small);
        page.Add<ScreenshotTool>();

        var shared = page.Child("Shared").Fill();
        shared.Add<ObjectContext>();
        shared.Add<SingletonTemplateInstaller>(installer => (installer.Template, installer.Id) = (page.Resources.Load<SceneObject>(Card), Shared));
        shared.Add<Finder>();
        Button("Find the card", 420);
        Button("From the pool", 600);
        Button("Read a manifest", 780);
        Button("Scene that leaves", 960);
        Button("Object that leaves", 1140);
        page.Child("Said").At(42, 1320, 1041, 180).Paragraph("", TextStyles.Body);

        void Button(string name, float y) => page.Child(name).At(162, y, 800, 150).Button(KitColor.Violet, name, size: 44);
    }

    public override void Opened(SceneObject page)
    {
        var status = page.Transform.Find("Said")!.Object.Get<Label>()!;
        On("Find the card", () =>
        {
            var finder = page.GetInChildren<Finder>()!;
            status.Text = finder.First == finder.Second ? "Two asked for the card and got the same one" : "Two cards: that is wrong";
            finder.First.Transform.SetParent(page.Transform, keepWorldPlace: false);
        });

        var pool = page.CreateChild("Pool").Add<PoolingService>();
        Counted? pooledObject = null;
        On("From the pool", () =>
        {
            if (pooledObject != null) pool.Release(pooledObject);
            pooledObject = pool.Claim(static () => new SceneObject("Counted").Add<Counted>(), page.Transform, default);
            status.Text = $"It has lived {pooledObject.Lives} times";
        });

        var manifests = page.Add<LocalJSONAssetBundleManifestProvider>();
        manifests._jsonPath = Path.Combine(page.World.Device.DataFolder, "sample-liveops.json");
        On("Read a manifest", () =>
        {
            Directory.CreateDirectory(page.World.Device.DataFolder);
            File.WriteAllText(manifests._jsonPath, new LiveOpsManifest { Payloads = [new() { Id = "FrostCrown" }, new() { Id = "BloomBall" }] }.ToJson());
            manifests.RetrieveManifest()
                .Done(manifest => status.Text = $"{manifest.Payloads.Count} bundles, read at {manifest.CurrentTime}")
                .Fail(error => status.Text = error?.Message ?? "");
        });

        On("Scene that leaves", () =>
        {
            var guest = page.World.Scenes.CreateEmpty("Guest");
            guest.Create("Leaves").Add<UnloadSceneImmediately>();
            StartAfter(() => status.Text = page.World.Scenes.Find("Guest") == null ? "The scene came and went" : "The scene is still here");
        });
        On("Object that leaves", () =>
        {
            var guest = page.Scene!.Create("For building only");
            guest.Add<DisableImmediately>();
            StartAfter(() => status.Text = guest.IsAlive() ? "The object is still here" : "The object was gone before it began");
        });

        void On(string name, Action onClick) => page.Transform.Find(name)!.Object.Get<Button>()!.OnClick += onClick;
        void StartAfter(Action action) => page.CreateChild("Later").Add<EmptyComponent>().StartRoutine(After(action));
    }

    public override void Interact(SceneObject page)
    {
        foreach (string button in (ReadOnlySpan<string>)["From the pool", "Read a manifest", "Object that leaves", "Scene that leaves", "Find the card"])
            page.Transform.Find(button)!.Object.Get<Button>()!.Click();
    }

    static System.Collections.IEnumerator After(Action action)
    {
        yield return new WaitRealSeconds(.2f);
        action();
    }

    [Template(Card)]
    static void BuildCard(TemplateNode node) =>
        node.Rect(Anchor.Bottom, 0, 160, 700, 300).Panel().Child("Text").Fill(40, 20, 40, 20).Text("The one and only card", TextStyles.Section);

    sealed class Finder : Component
    {
        [Inject(Shared)] public readonly SceneObject First = null!;
        [Inject(Shared)] public readonly SceneObject Second = null!;
    }

    sealed class Counted : VantrelReinitializableBehaviour
    {
        public int Lives { get; private set; }

        protected override void Initialized() => Lives = 1;
        protected override void Reinitialized() => Lives++;
    }

    sealed class Rate : Component
    {
        float shownRate;

        protected override void Frame()
        {
            if (Get<PerformanceTracker>()!.AverageFPS is var rate && rate == shownRate) return;
            shownRate = rate;
            Get<Label>()!.Text = $"{rate:0} frames a second";
        }
    }
}
