/*
 * Builds a gallery page with five buttons that try out scene and object helpers, each reporting to
 * the one label "Said". Build creates the children by name, and Opened finds them again by the
 * same names to attach the click handlers, so a button's caption is also its lookup key. The
 * checks for an unloaded scene and a destroyed object go through WaitAndRun, because their result
 * can't be read within the click. Interact clicks the five buttons in turn.
 */
using Kestra.Vantrel.Util;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Small tools for building and trying out scenes.</summary>
sealed class ToolsPage : GalleryPage
{
    const string CardTemplate = "Prefabs/Gallery/SharedCard", CardId = "card";

    public override string Name => "Scene tools";

    public override void Build(TemplateNode page)
    {
        var rate = page.Child("Rate").At(42, 220, 1041, 110).Text("", TextStyles.Section);
        rate.Object.Add<PerformanceTracker>();
        rate.Object.Add<FrameRateText>();
        page.Child("Hint").At(42, 330, 1041, 60).Text("K saves a screenshot in the folder \"screenshots\" of the data folder", TextStyles.Small);
        page.Add<ScreenshotTool>();

        var shared = page.Child("Shared").Fill();
        shared.Add<ObjectContext>();
        // The Id set here has to equal the one in the Inject attributes of CardUser, and the
        // template path has to equal the one on BuildCard. Otherwise the two fields have nothing
        // to receive.
        shared.Add<SingletonTemplateInstaller>(installer => (installer.Template, installer.Id) = (page.Resources.Load<SceneObject>(CardTemplate), CardId));
        shared.Add<CardUser>();
        AddButton("Share one card", 420);
        AddButton("Reuse an object", 600);
        AddButton("Read a list of bundles", 780);
        AddButton("Scene that unloads itself", 960);
        AddButton("Object that destroys itself", 1140);
        page.Child("Said").At(42, 1320, 1041, 180).Paragraph("", TextStyles.Body);

        void AddButton(string name, float y) => page.Child(name).At(162, y, 800, 150).Button(KitColor.Violet, name, size: 44);
    }

    public override void Opened(SceneObject page)
    {
        var status = page.Transform.Find("Said")!.Object.Get<Label>()!;
        OnClicked("Share one card", () =>
        {
            var cardUser = page.GetInChildren<CardUser>()!;
            status.Text = cardUser.First == cardUser.Second ? "Correct: both users have the same card" : "Wrong: each user has a card of its own";
            // Moving First is enough: if the check above succeeds, Second is the same object.
            cardUser.First.Transform.SetParent(page.Transform, keepWorldPlace: false);
        });

        var pool = page.CreateChild("Pool").Add<PoolingService>();
        PooledObject? pooledObject = null;
        OnClicked("Reuse an object", () =>
        {
            // The object goes back before the next claim, so that the pool has one to hand out
            // again. The first tap creates it and shows 1, the second releases and reclaims it and
            // shows 2. Without the release, a claim would have to create another object, which
            // starts at 1.
            if (pooledObject != null) pool.Release(pooledObject);
            pooledObject = pool.Claim(static () => new SceneObject("Counted").Add<PooledObject>(), page.Transform, newPosition: default);
            status.Text = $"Uses of the object: {pooledObject.Lives}. Each tap must add one";
        });

        var manifests = page.Add<LocalJSONAssetBundleManifestProvider>();
        manifests._jsonPath = Path.Combine(page.World.Device.DataFolder, "sample-liveops.json");
        OnClicked("Read a list of bundles", () =>
        {
            // WriteAllText throws if the folder is missing. CreateDirectory does nothing if it
            // exists.
            Directory.CreateDirectory(page.World.Device.DataFolder);
            // Each tap overwrites the file with the same two bundles before it is read, so a
            // successful read has to report 2.
            File.WriteAllText(manifests._jsonPath, new LiveOpsManifest { Payloads = [new() { Id = "FrostCrown" }, new() { Id = "BloomBall" }] }.ToJson());
            manifests.RetrieveManifest()
                .Done(manifest => status.Text = $"Read {manifest.Payloads.Count} bundles at {manifest.CurrentTime}")
                .Fail(error => status.Text = error?.Message ?? "");
        });

        OnClicked("Scene that unloads itself", () =>
        {
            var temporary = page.World.Scenes.CreateEmpty("Guest");
            temporary.Create("Leaves").Add<UnloadSceneImmediately>();
            // Success is that the scene can no longer be found by its name, so "Guest" has to
            // match the name given to CreateEmpty.
            RunLater(() => status.Text = page.World.Scenes.Find("Guest") == null ? "Correct: the scene is unloaded" : "Wrong: the scene is still loaded");
        });
        OnClicked("Object that destroys itself", () =>
        {
            var temporary = page.Scene!.Create("For building only");
            temporary.Add<DisableImmediately>();
            RunLater(() => status.Text = temporary.IsAlive() ? "Wrong: the object still exists" : "Correct: the object was destroyed before it started");
        });

        // The lookups assume that Build has made a button with exactly this name. A misspelt one
        // fails when the page opens, not at the click.
        void OnClicked(string name, Action onClick) => page.Transform.Find(name)!.Object.Get<Button>()!.OnClick += onClick;
        // A routine needs a component to run on, so each call creates a child of the page to carry
        // it.
        void RunLater(Action action) => page.CreateChild("Later").Add<EmptyComponent>().StartRoutine(WaitAndRun(action));
    }

    public override void Interact(SceneObject page)
    {
        foreach (string button in (ReadOnlySpan<string>)["Reuse an object", "Read a list of bundles", "Object that destroys itself", "Scene that unloads itself", "Share one card"])
            page.Transform.Find(button)!.Object.Get<Button>()!.Click();
    }

    static System.Collections.IEnumerator WaitAndRun(Action action)
    {
        // The pause lets the unloading or destruction happen before the action looks at the
        // outcome.
        yield return new WaitRealSeconds(.2f);
        action();
    }

    [Template(CardTemplate)]
    static void BuildCard(TemplateNode node) =>
        node.Rect(Anchor.Bottom, 0, 160, 700, 300).Panel().Child("Text").Fill(40, 20, 40, 20).Text("Shared card", TextStyles.Section);

    /// <summary>Receives the card twice, to see whether both are the same object.</summary>
    sealed class CardUser : Component
    {
        [Inject(CardId)] public readonly SceneObject First = null!;
        [Inject(CardId)] public readonly SceneObject Second = null!;
    }

    /// <summary>Counts how often it has been taken from the pool.</summary>
    sealed class PooledObject : VantrelReinitializableBehaviour
    {
        public int Lives { get; private set; }

        /// <summary>
        /// A new object starts at 1 because its creation counts as the first use. Each later claim
        /// adds one, so the third use shows 3.
        /// </summary>
        protected override void Initialized() => Lives = 1;
        protected override void Reinitialized() => Lives++;
    }

    sealed class FrameRateText : Component
    {
        float shownRate;

        protected override void Frame()
        {
            // The pattern "is var" matches anything and only names the value, so the comparison
            // alone decides. The label is written only when the average changes, and stays empty
            // while it is still 0, the initial shownRate.
            if (Get<PerformanceTracker>()!.AverageFPS is var rate && rate == shownRate) return;
            shownRate = rate;
            Get<Label>()!.Text = $"{rate:0} frames per second";
        }
    }
}
