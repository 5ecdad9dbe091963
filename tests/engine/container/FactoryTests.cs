/*
 * Checks factories, pools and template copies: where a product comes from, which arguments it
 * receives and who ends its life. The constructor binds an engine and builds a ship template, then
 * each test binds a factory or pool in the scene's container, resolves it and calls Create or
 * Spawn. The nested components record what had been injected when their callbacks ran, so the
 * tests can check the order afterwards. Services such as the log book record their disposal, which
 * shows when their container has ended.
 */
using Vell.Engine.Testing;

namespace Vell.Engine.Tests.Containers;

public sealed class FactoryTests : IDisposable
{
    readonly TestWorld test = new();
    readonly Container container;
    readonly SceneObject shipTemplate = new("Ship");

    public FactoryTests()
    {
        container = test.Scene.Container;
        container.Bind<Engine>();
        // The installer sits on the root and the ship on a child. Copying the whole template
        // therefore brings the installer along, while copying only the child leaves it out.
        shipTemplate.Add<ShipInstaller>();
        shipTemplate.CreateChild("Deck").Add<Ship>(ship => ship.Decks = 2);
    }

    public void Dispose() => test.Dispose();

    [Fact]
    public void Each_kind_of_factory_binding_makes_its_product_from_the_same_call()
    {
        container.BindFactory<Boat.Factory>();
        // The shipyard is created by the container too, which gives it the engine. Create then
        // only has to pass the name.
        container.BindFactory<Boat.Factory>().Id("worker").ToFactory<Shipyard>();
        container.BindFactory<Boat.Factory>().Id("method")
            .ToMethod((Container c, string name) => new Boat(c.Resolve<Engine>(), name + " by hand"));
        // The boat takes its name from WithArguments, so "Ann" has no effect here. The engine
        // still comes from the outer container, otherwise the name would be empty.
        container.BindFactory<Boat.Factory>().Id("own container").ToSubContainer(c => c.Bind<Boat>().WithArguments("hired"));
        container.BindFactory<Ship.Factory>().Id("new").ToNewComponentOnNewObject("Raft");
        // Passes the "Deck" child and not the root. The copy becomes a root of the scene, keeps
        // the authored 2 decks and runs without the installer.
        container.BindFactory<Ship.Factory>().ToComponentOfTemplate(shipTemplate.Transform[0].Object);

        // A null ID selects the binding that was made without one.
        string NameOfNewBoat(string? id) => container.Resolve<Boat.Factory>(id).Create("Ann").Name;
        Assert.Equal(["Ann", "Ann of the yard", "Ann by hand", "hired"], new[] { null, "worker", "method", "own container" }.Select(NameOfNewBoat));

        var raft = container.Resolve<Ship.Factory>("new").Create("Ben", 5);
        var copy = container.Resolve<Ship.Factory>().Create("Cleo", 6);
        // The raft is a new component without a template, so its decks stay at 0.
        Assert.Equal(("Raft", "Ben", 5, 0), (raft.Name, raft.Captain, raft.Crew, raft.Decks));
        Assert.Equal(("Deck", "Cleo", 6, 2), (copy.Name, copy.Captain, copy.Crew, copy.Decks));
        Assert.Equal([raft.Object, copy.Object], test.Scene.Roots);
        // Created stores the captain it sees. "Cleo" means that the factory's arguments were
        // injected before that callback.
        Assert.Equal("Cleo", copy.CaptainWhenCreated);
    }

    [Fact]
    public void A_factory_or_pool_that_is_bound_like_a_service_names_the_right_method()
    {
        container.Bind<LogBook.Factory>();
        container.Bind<Buoy.Pool>();
        // Resolve and Create share one lambda, so the check doesn't fix which of the two throws.
        Assert.Contains("BindFactory", Assert.Throws<ContainerException>(() => container.Resolve<LogBook.Factory>().Create()).Message);
        Assert.Contains("BindPool", Assert.Throws<ContainerException>(() => container.Resolve<Buoy.Pool>().Spawn("one")).Message);
    }

    [Fact]
    public void Destroying_a_product_with_its_own_context_ends_everything_that_the_context_made()
    {
        // Each Create copies the template and gives the copy its own container, filled by the
        // installer and this callback. The ID keeps the 7 cabins apart from the crew, which is an
        // int as well.
        container.BindFactory<Ship.Factory>().ToContextOfTemplate(shipTemplate, c => c.Bind<int>().Id("cabins").ToInstance(7));
        var factory = container.Resolve<Ship.Factory>();
        Ship first = factory.Create("Ann", 1), second = factory.Create("Ben", 2);

        Assert.Equal(("Ann", 1), (first.Captain, first.Crew));
        Assert.Equal(("Ben", 2), (second.Captain, second.Crew));
        // The lamp's object is placed below the root of the copy, beside the deck, and so it is
        // destroyed together with that root.
        Assert.Same(first.Object.Transform.Parent, first.Lamp.Transform.Parent);
        Assert.NotSame(first.Lamp, second.Lamp);
        Assert.Equal(7, first.Lamp.Cabins);

        // The first root is the first ship's copy of the template.
        test.Scene.Roots[0].Destroy();
        test.Step();
        Assert.False(first.Lamp.IsAlive());
        // The log book is no component, so destroying objects doesn't reach it. It closes because
        // the context disposes its services.
        Assert.True(first.Log.IsClosed);
        Assert.True(second.Lamp.IsAlive());
        Assert.False(second.Log.IsClosed);
    }

    [Fact]
    public void A_service_from_a_sub_container_is_disposed_with_the_scene_of_its_factory()
    {
        container.BindFactory<LogBook.Factory>().ToSubContainer(c => c.Bind<LogBook>().Single());
        var log = container.Resolve<LogBook.Factory>().Create();
        test.World.Scenes.Unload(test.Scene);
        Assert.True(log.IsClosed);
    }

    [Fact]
    public void A_copy_is_injected_below_its_new_parent_before_its_first_callback()
    {
        container.Bind<Harbour>().FromParents();
        var harbour = test.Add<Harbour>("Harbour");
        var buoy = container.Instantiator.Copy(new SceneObject("Buoy").Add<Buoy>(), harbour.Transform);
        // The buoy's harbour is searched among its parents, so this holds only if the copy was
        // attached first, injected second and called back last.
        Assert.Same(harbour, buoy.HarbourWhenCreated);

        // Without a parent, the copy has no harbour above it. It must not stay in the scene.
        Assert.Throws<ContainerException>(() => container.Instantiator.Copy(buoy));
        Assert.Equal([harbour.Object], test.Scene.Roots);
    }

    [Fact]
    public void A_pool_reuses_the_last_returned_object_and_accepts_objects_that_it_did_not_make()
    {
        container.BindPool<Buoy.Pool>().ToPartOfTemplate(CreateTemplateWithBuoy()).Size(2).Doubling();
        // Must come before the pool is resolved: resolving already makes two buoys, and each of
        // them needs a harbour.
        container.Bind<Harbour>().ToInstance(test.Add<Harbour>());
        var pool = container.Resolve<Buoy.Pool>();
        Assert.Equal((2, 2), (pool.FreeCount, pool.CreatedCount));

        var buoy = pool.Spawn("one");
        Assert.Equal("one", buoy.Label);
        Assert.True(buoy.Object.IsActive);
        Assert.NotNull(buoy.HarbourWhenCreated);
        pool.Spawn("two");
        // The pool is empty by now and doubles its number of buoys.
        pool.Spawn("three");
        // Two buoys were made and handed out. The third Spawn finds none free, makes two more (4
        // created) and hands out one, which leaves 1 free.
        Assert.Equal((1, 4), (pool.FreeCount, pool.CreatedCount));

        var foreignBuoy = test.Add<Buoy>("Stranger");
        pool.Despawn(buoy);
        pool.Despawn(foreignBuoy);
        Assert.Equal((null, false), (buoy.Label, foreignBuoy.Object.IsActive));
        // The stranger is already in the pool. Taking it twice would later hand the same object to
        // two users.
        Assert.Throws<InvalidOperationException>(() => pool.Despawn(foreignBuoy));

        // A destroyed object is never handed out again.
        foreignBuoy.Object.Destroy();
        buoy = pool.Spawn("again");

        // An object that returns itself when it is deactivated must not be in the pool twice.
        buoy.OnDeactivated = () => pool.Despawn(buoy);
        // Deactivating the buoy calls Despawn again from inside this call. The inner call must
        // neither add a second entry nor throw.
        pool.Despawn(buoy);
        Assert.Same(buoy, pool.Spawn("again"));
        // If the buoy had been stored twice, this Spawn would return it while it is still in use.
        Assert.NotSame(buoy, pool.Spawn("next"));
    }

    static SceneObject CreateTemplateWithBuoy()
    {
        var template = new SceneObject("Holder");
        template.CreateChild("Buoy").Add<Buoy>();
        return template;
    }

    sealed class Engine;

    sealed class Boat(Engine engine, string name)
    {
        /// <summary>Empty if the factory didn't supply the engine.</summary>
        public string Name { get; } = engine == null! ? "" : name;

        public sealed class Factory : Factory<string, Boat>;
    }

    sealed class Shipyard(Engine engine) : IFactory<string, Boat>
    {
        public Boat Create(string first) => new(engine, first + " of the yard");
    }

    sealed class ShipInstaller : InstallerComponent
    {
        public override void InstallBindings()
        {
            // Eager creates the lamp with the context. The log book waits until the ship asks for
            // it.
            Container.Bind<Lamp>().Single().Eager();
            Container.Bind<LogBook>().Single();
        }
    }

    sealed class LogBook : IDisposable
    {
        public bool IsClosed { get; private set; }
        public void Dispose() => IsClosed = true;

        public sealed class Factory : Factory<LogBook>;
    }

    sealed class Lamp : Component
    {
        [Inject("cabins")] public readonly int Cabins;
    }

    sealed class Ship : Component
    {
        [Authored] public int Decks;
        [Inject] public readonly string Captain = "";
        [Inject] public readonly int Crew;
        /// <summary>
        /// Optional because ships are also made without the installer's context, as the raft is.
        /// Lamp and Log then stay null.
        /// </summary>
        [InjectOptional] public readonly Lamp Lamp = null!;
        [InjectOptional] public readonly LogBook Log = null!;

        public string? CaptainWhenCreated;

        protected override void Created() => CaptainWhenCreated = Captain;

        public sealed class Factory : Factory<string, int, Ship>;
    }

    sealed class Harbour : Component;

    sealed class Buoy : Component
    {
        [Inject] readonly Harbour harbour = null!;

        public string? Label;
        public Harbour? HarbourWhenCreated;
        public Action? OnDeactivated;

        /// <summary>
        /// Lets a test run code in the middle of a Despawn, when the pool switches the object off.
        /// </summary>
        protected override void Deactivated() => OnDeactivated?.Invoke();
        protected override void Created() => HarbourWhenCreated = harbour;

        public sealed class Pool : MemoryPool<string, Buoy>
        {
            public int CreatedCount;

            /// <summary>
            /// Counts only the buoys that the pool makes itself. A foreign buoy raises FreeCount
            /// but not this number.
            /// </summary>
            protected override void Created(Buoy item) => CreatedCount++;
            protected override void Spawned(string first, Buoy item) => item.Label = first;
            /// <summary>
            /// Clearing the label makes the return visible, and a reused buoy can't show its former
            /// label.
            /// </summary>
            protected override void Despawned(Buoy item) => item.Label = null;
        }
    }
}
