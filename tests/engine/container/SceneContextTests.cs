/*
 * Checks how a scene's container is set up and torn down, and where component bindings look for
 * their objects. The constructor registers two scenes without loading them. Loading builds the
 * objects, runs the installers, injects the components, creates eager services and then calls
 * Created. Installers, components and services write to one shared list of calls, which the tests
 * compare with the expected order. Some tests register a further scene of their own, and the last
 * one uses the scene of the test world.
 */
using Vell.Engine.Testing;

namespace Vell.Engine.Tests.Containers;

/// <summary>Tests the containers of two scenes: a harbour, and a town whose parent is the harbour.</summary>
public sealed class SceneContextTests : IDisposable
{
    readonly TestWorld test = new();
    readonly List<string> calls = [];

    public SceneContextTests()
    {
        // Bound in the world's container so that both scenes find the same list. The ID keeps it
        // apart from other string lists.
        test.World.Container.Bind<List<string>>().Id("calls").ToInstance(calls);
        test.World.Scenes.Register(new("Harbour", BuildHarbour));
        // The town's clerk needs the pilot, which only the harbour binds. Loading the town first
        // fails for lack of its parent.
        test.World.Scenes.Register(new("Town", BuildTown)
        {
            Parent = "Harbour",
            Install = c => c.Bind<Clerk>().ToNewComponentOnNewObject("Office").Single().Eager(),
        });
    }

    public void Dispose() => test.Dispose();

    [Fact]
    public void Loading_a_scene_runs_installers_injection_eager_services_and_callbacks_in_this_order()
    {
        // The installers depend on this number: one republishes it without the ID and the next one
        // has it injected. Without it the harbour can't load.
        var harbour = test.World.Scenes.Load("Harbour", c => c.Bind<int>().Id("ships").ToInstance(3));

        // "pilot" is logged when the pilot is injected, "made on purpose" when the eager service is created.
        Assert.Equal(["crane installer knows 3 ships", "pilot", "made on purpose", "crane created with pilot"], calls);
        Assert.Same(harbour, harbour.Container.Resolve<Pilot>().Object.Scene);
        // The crane was built with the scene, and its installer binds this existing component
        // instead of making another.
        Assert.Same(harbour.Find<Crane>(), harbour.Container.Resolve<ILifts>());
    }

    [Fact]
    public void Unloading_a_scene_destroys_its_components_and_then_disposes_its_services()
    {
        test.World.Scenes.Load("Harbour", c => c.Bind<int>().Id("ships").ToInstance(3));
        var town = test.World.Scenes.Load("Town");
        // The scene that was loaded first stays the active one.
        Assert.Same(test.Scene, test.World.Scenes.Active);
        var clerk = town.Container.Resolve<Clerk>();
        Assert.Equal(("Office", town), (clerk.Name, clerk.Object.Scene));
        Assert.Same(test.World.Scenes.Find("Harbour")!.Container.Resolve<Pilot>(), clerk.Pilot);

        // Drops the entries from loading, so that the next check sees only the unloading.
        calls.Clear();
        test.World.Scenes.Unload(town);
        // The clerk goes first, while the archive is still open, otherwise its entry would end in
        // "too late". The archive was created after the cellar it needs, and it closes before it,
        // so it can still use the cellar while closing.
        Assert.Equal(["clerk destroyed", "archive closed", "cellar closed"], calls);
        // The pilot belongs to the harbour, which is still loaded.
        Assert.True(clerk.Pilot.IsAlive());
    }

    [Fact]
    public void A_scene_context_can_run_after_loading_and_keeps_the_bindings_given_to_Load()
    {
        test.World.Scenes.Register(new("Late", scene => scene.Create("Crane").Add<Crane>())
        {
            RunsContextByItself = false,
            Install = c => c.Bind<Pilot>().Single(),
        });
        // The context hasn't run when Load returns. The crane's Created has already been called,
        // without a pilot, and the binding given here has to wait for RunContext.
        var scene = test.World.Scenes.Load("Late", c => c.Bind<string>().ToInstance("kept"));
        Assert.Equal(["crane created without pilot"], calls);

        scene.RunContext();
        Assert.Same(scene.Container.Resolve<Pilot>(), scene.Find<Crane>()!.Pilot);
        Assert.Equal("kept", scene.Container.Resolve<string>());
    }

    [Fact]
    public void A_scene_that_fails_to_load_leaves_nothing_behind()
    {
        var tooEarly = Assert.Throws<InvalidOperationException>(() => test.World.Scenes.Load("Town"));
        Assert.Contains("'Harbour' to be loaded first", tooEarly.Message);
        // The clerk finds the list of calls in the world's container, but nothing binds a pilot,
        // so injection fails after the scene's objects have been built.
        test.World.Scenes.Register(new("Broken", scene => scene.Create("Clerk").Add<Clerk>()));
        var missing = Assert.Throws<ContainerException>(() => test.World.Scenes.Load("Broken"));
        Assert.Contains("but Clerk on 'Clerk' needs it as 'Pilot'", missing.Message);
        // Neither failure may leave a scene in the list, not even the half-built "Broken".
        Assert.Equal([test.Scene], test.World.Scenes.Loaded);
    }

    [Fact]
    public void A_component_from_a_nested_context_is_injected_before_another_component_receives_it()
    {
        // Filled by the scene's builder and read by its Install callback, so it relies on the
        // builder running first.
        Tug? tug = null;
        test.World.Scenes.Register(new("Quay", scene =>
        {
            // Created before the dock on purpose: its request for the tug can come while the tug
            // hasn't been injected yet, which forces the container to do that first.
            scene.Create("Owner").Add<TugOwner>();
            var dock = scene.Create("Dock");
            dock.Add<ObjectContext>();
            dock.Add<DockInstaller>();
            tug = dock.CreateChild("Tug").Add<Tug>();
        })
        {
            Install = c => c.Bind<Tug>().ToInstance(tug!),
        });
        var quay = test.World.Scenes.Load("Quay");

        Assert.Equal("rope of the dock", quay.Find<TugOwner>()!.RopeOfReceivedTug);
        // The tug is injected early for its owner and must then be skipped when the dock's own
        // turn comes.
        Assert.Equal(1, tug!.InjectionCount);
        // The rope is only bound in the context of the dock.
        Assert.Null(quay.Container.TryResolve<string>());
    }

    [Fact]
    public void Component_bindings_search_from_the_object_that_receives_them()
    {
        var container = test.Scene.Container;
        // None of these bindings is single, so the search starts anew from each receiver and isn't
        // fixed to the first result.
        container.Bind<ILifts>().FromParents();
        container.Bind<Pilot>().FromChildren();
        container.Bind<Transform>().FromOwnObject();
        container.Bind<Crane>().FromScene();
        // Adds a clerk to the object that asks for one. The clerk needs a pilot itself and gets it
        // through the FromChildren binding, from the same yard.
        container.Bind<Clerk>().ToNewComponentOnReceiver();
        container.Bind<SceneObject>().ToMethod(injection => injection.Object);
        container.Bind<Desk>();

        var lift = test.Add<Lift>("Lift").Object;
        var yard = lift.CreateChild("Yard");
        // The pilots must exist before the seeker is added, because its fields are filled at that
        // moment. Their order decides which one counts as the first.
        Pilot[] pilots = [yard.CreateChild("First").Add<Pilot>(), yard.CreateChild("Second").Add<Pilot>()];
        var seeker = container.Instantiator.AddComponent<Seeker>(yard);

        // The yard carries no lift itself, so the search goes up to its parent.
        Assert.Same(lift, ((Lift)seeker.Above).Object);
        Assert.Equal(pilots, seeker.Below);
        Assert.Same(pilots[0], seeker.FirstBelow);
        Assert.Same(yard.Transform, seeker.OwnTransform);
        // The desk is no component and has no object of its own. The binding for its owner
        // therefore sees the object of the seeker that requested the desk.
        Assert.Same(yard, seeker.Desk.Owner);
        // The scene contains no crane.
        Assert.Null(seeker.Crane);
        Assert.Same(yard, seeker.Clerk.Object);
        // Here the seeker is created on a new object without a parent, so the search for a lift
        // finds nothing and the member Above is reported.
        Assert.Contains("There is no SceneContextTests.ILifts on the same object or a parent, but Seeker on 'Seeker' needs it as 'Above'",
            Assert.Throws<ContainerException>(() => container.Instantiator.Create<Seeker>()).Message);
    }

    static void BuildHarbour(Scene scene)
    {
        // The crane has to be there before the installers run, because the crane installer looks
        // it up in the scene.
        scene.Create("Crane").Add<Crane>();
        var installers = scene.Create("Installers");
        installers.Add<HarbourInstaller>();
        // Must follow the harbour installer. Its ships field has no ID, and only the harbour
        // installer's getter provides such an int.
        installers.Add<CraneInstaller>();
    }

    static void BuildTown(Scene scene) => scene.Create("Town").Add<TownInstaller>();

    interface ILifts;

    sealed class Lift : Component, ILifts;

    sealed class Crane : Component, ILifts
    {
        [Inject] public readonly Pilot? Pilot;

        protected override void Created()
        {
            // Asks the world's container directly, because Created can run before anything has
            // been injected, as in the scene whose context starts later.
            var calls = World.Container.Resolve<List<string>>("calls");
            calls.Add($"crane created {(Pilot == null ? "without" : "with")} pilot");
        }
    }

    sealed class Pilot : Component
    {
        [Inject("calls")] readonly List<string> calls = null!;

        /// <summary>
        /// Logs the moment of injection, which comes before any entry from a Created callback.
        /// </summary>
        [Inject] void Init() => calls.Add("pilot");
    }

    sealed class Clerk : Component
    {
        [Inject("calls")] readonly List<string> calls = null!;
        [Inject] public readonly Pilot Pilot = null!;
        /// <summary>
        /// Only the town binds an archive. Elsewhere the clerk works without one, and its last
        /// entry is then the plain text.
        /// </summary>
        [InjectOptional] readonly Archive? archive;

        public override string ToString() => $"Clerk of {Pilot.Name}";

        /// <summary>
        /// Compares the two halves of unloading: a closed archive at this point means that services
        /// were disposed before the components were destroyed.
        /// </summary>
        protected override void Destroyed() => calls.Add($"clerk destroyed{(archive is { IsClosed: true } ? " too late" : "")}");
    }

    sealed class Desk(SceneObject owner)
    {
        public SceneObject Owner { get; } = owner;
    }

    sealed class Cellar([Inject("calls")] List<string> calls) : IDisposable
    {
        public void Dispose() => calls.Add("cellar closed");
    }

    /// <summary>
    /// Taking the cellar in the constructor means that the cellar exists first, which sets the
    /// order of disposal.
    /// </summary>
    sealed class Archive([Inject("calls")] List<string> calls, Cellar cellar) : IDisposable
    {
        public Cellar Cellar { get; } = cellar;
        public bool IsClosed { get; private set; }

        public void Dispose()
        {
            IsClosed = true;
            calls.Add("archive closed");
        }
    }

    sealed class HarbourInstaller : InstallerComponent
    {
        public override void InstallBindings()
        {
            Container.Bind<Pilot>().Single();
            // Makes the number of ships available without its ID, too.
            Container.Bind<int>().ToGetter<int>(ships => ships, id: "ships");
        }
    }

    sealed class CraneInstaller : InstallerComponent
    {
        [Inject] readonly int ships;
        [Inject("calls")] readonly List<string> calls = null!;

        public override void InstallBindings()
        {
            calls.Add($"crane installer knows {ships} ships");
            // The lookup runs while installing, so the binding holds the crane itself and no
            // search happens on later requests.
            Container.Bind<ILifts>().ToInstance(Object.Scene!.Find<Crane>()!);
            // An eager service, which is created although nothing requests it.
            Container.Bind<object>().ToMethod(_ =>
            {
                calls.Add("made on purpose");
                return calls;
            }).Single().Eager();
        }
    }

    sealed class TownInstaller : InstallerComponent
    {
        public override void InstallBindings()
        {
            // Bound before the cellar, yet created after it. The order of closing thus follows
            // creation and not the order of these lines.
            Container.Bind<Archive>().Single();
            Container.Bind<Cellar>().Single();
        }
    }

    sealed class DockInstaller : InstallerComponent
    {
        public override void InstallBindings() => Container.Bind<string>().ToInstance("rope of the dock");
    }

    sealed class Tug : Component
    {
        [Inject] public readonly string Rope = "";
        public int InjectionCount;

        [Inject] void Init() => InjectionCount++;
    }

    sealed class TugOwner : Component
    {
        public string? RopeOfReceivedTug;

        /// <summary>
        /// Reads the rope at once. A tug that hadn't been injected yet would still have an empty
        /// rope here.
        /// </summary>
        [Inject] void Init(Tug tug) => RopeOfReceivedTug = tug.Rope;
    }

    /// <summary>Receives components that the container finds in different places, seen from the seeker's own object.</summary>
    sealed class Seeker : Component
    {
        [Inject] public readonly ILifts Above = null!;
        /// <summary>
        /// An array collects all the pilots below the object, while the single field after it takes
        /// just the first one.
        /// </summary>
        [Inject] public readonly Pilot[] Below = null!;
        [Inject] public readonly Pilot FirstBelow = null!;
        [Inject] public readonly Transform OwnTransform = null!;
        [Inject] public readonly Desk Desk = null!;
        [Inject] public readonly Clerk Clerk = null!;
        [InjectOptional] public readonly Crane? Crane;
    }
}
