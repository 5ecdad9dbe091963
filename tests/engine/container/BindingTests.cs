/*
 * Checks how a container picks, creates and injects objects, and what its errors say when it
 * can't. Each test starts with a fresh container below the scene's own, adds bindings, resolves a
 * type and looks at the instance or the message. The small nested types supply the dependency
 * shapes: constructor parameters, injected members, an inject method and cycles. Most dishes are
 * given in the test as markers, so the dish that comes out tells which binding supplied the cook.
 */
using Vell.Engine.Testing;

namespace Vell.Engine.Tests.Containers;

public sealed class BindingTests : IDisposable
{
    readonly TestWorld test = new();
    readonly Container container;

    /// <summary>
    /// The name appears in the error messages, followed by the names of the parent containers, so
    /// the expected texts below depend on it.
    /// </summary>
    public BindingTests() => container = new(test.Scene.Container, "Test context");

    public void Dispose() => test.Dispose();

    [Fact]
    public void Resolving_respects_the_ID_the_condition_and_the_lifetime_of_a_binding()
    {
        container.Bind<Engineer>().AndInterfaces().Single();
        container.Bind<ICook>().To<Cook>();
        container.Bind<ICook>().Id("head").To<Cook>().Single();
        // Competes with the unconditional binding above. Inside a canteen the conditional one has
        // to win, while a direct Resolve, which has no canteen as receiver, gets the plain
        // transient cook.
        container.Bind<ICook>().ToInstance(new Cook { Dish = "soup" }).WhenInjectedInto<Canteen>();
        // Resolves the canteen first and then reads from it. "soup" therefore also proves that the
        // conditional cook reached the canteen, because a plain cook would give "bread".
        container.Bind<string>().Id("dish").ToGetter<Canteen>(canteen => canteen.Cook.Dish);
        container.Bind<Canteen>().Single();

        Assert.Same(container.Resolve<Engineer>(), container.Resolve<IRepairs>());
        Assert.NotSame(container.Resolve<ICook>(), container.Resolve<ICook>());
        Assert.Same(container.Resolve<ICook>("head"), container.Resolve<ICook>("head"));
        Assert.Equal("soup", container.Resolve<string>("dish"));
        // Cook is bound only as the target of ICook, which doesn't make the class itself
        // resolvable.
        Assert.Null(container.TryResolve<Cook>());
        Assert.Null(container.TryResolve<ICook>("deputy"));
    }

    [Fact]
    public void The_nearest_binding_wins_and_lists_start_with_the_outermost_context()
    {
        container.Bind<ICook>().ToInstance(new Cook { Dish = "soup" });
        container.Bind<Canteen>();
        var child = new Container(container);
        child.Bind<ICook>().ToInstance(new Cook { Dish = "cake" });
        // The canteen is bound in the outer context, so its cook comes from there, too.
        Assert.Equal("soup", child.Resolve<Canteen>().Cook.Dish);
        Assert.Equal("cake", child.Resolve<ICook>().Dish);
        // From here on the child has two cooks of its own. A list can hold both, but a single
        // ICook would be ambiguous in the child.
        child.Bind<ICook>().ToInstance(new Cook { Dish = "tea" });

        Assert.Equal(["soup", "cake", "tea"], child.Resolve<IReadOnlyList<ICook>>().Select(cook => cook.Dish));
        Assert.Empty(child.Resolve<IRepairs[]>());
        // Replaces both "cake" and "tea". If one of them stayed, the next Resolve would find more
        // than one cook.
        child.Rebind<ICook>().ToInstance(new Cook { Dish = "pie" });
        Assert.Equal("pie", child.Resolve<ICook>().Dish);
        // A list that is itself bound replaces the collected one.
        container.Bind<List<IRepairs>>().ToMethod(_ => [new Engineer()]).Single();
        // Bound as List in the outer container but requested as IReadOnlyList from the child, so
        // the match covers both the list interface and the parent.
        Assert.Single(child.Resolve<IReadOnlyList<IRepairs>>());
    }

    [Fact]
    public void Members_are_injected_before_the_inject_method_and_extra_arguments_override_bindings()
    {
        container.Bind<ICook>().ToInstance(new Cook { Dish = "soup" });
        container.Bind<string>().ToInstance("bound");

        // Arguments are matched by type, which a plain null doesn't have.
        var guest = container.Instantiator.Create<Guest>("given", 3, Argument.Of<Engineer>(null));
        // "given" fills Name instead of "bound", 3 fills the seats and the typed null fills the
        // engineer. The soup shows that the cook was already injected when Init built the text.
        Assert.Equal("given 3 soup, no engineer", guest.Report);
        Assert.Equal("bound", container.Instantiator.Create<Guest>(3).Name);
        // An argument that fits nowhere is an error and isn't silently dropped.
        var error = Assert.Throws<ContainerException>(() => container.Instantiator.Create<Guest>(3, 'x'));
        Assert.Contains("BindingTests.Guest has no parameter or [Inject] member for the argument of type Char", error.Message);
    }

    [Fact]
    public void Circular_references_work_through_members_and_Lazy_but_not_through_constructors()
    {
        container.Bind<Left>().Single();
        container.Bind<Right>().Single();
        // Both objects can be constructed before their members are filled, so the second one
        // receives the existing first one and the cycle closes.
        Assert.Same(container.Resolve<Left>(), container.Resolve<Right>().Left);
        Assert.Same(container.Resolve<Right>(), container.Resolve<Left>().LazyRight.Value);

        container.Bind<Egg>().Single();
        container.Bind<Hen>().Single();
        // Neither constructor can run first: Hen needs a finished Egg, and Egg needs a finished
        // Hen.
        var error = Assert.Throws<ContainerException>(() => container.Resolve<Hen>());
        Assert.Contains("Hen depends on itself", error.Message);
        Assert.EndsWith("BindingTests.Hen > BindingTests.Egg", error.Message);
    }

    [Theory]
    [InlineData("missing", "ICook isn't bound in 'Test context' or its parents (Test, Shared), but BindingTests.Canteen needs it as 'cook'. Bind it in an installer")]
    [InlineData("twice", "ICook is bound more than once in 'Test context', but BindingTests.Canteen needs it as 'cook'")]
    [InlineData("without interface", "Only BindingTests.Cook is bound")]
    [InlineData("with id", "Only BindingTests.ICook with the id 'head' is bound")]
    [InlineData("for others", "Only BindingTests.ICook is bound, restricted by When")]
    public void A_failed_Resolve_names_the_missing_or_ambiguous_type_and_the_path_of_requests(string fault, string message)
    {
        container.Bind<Canteen>().Single();
        container.Bind<Owner>().Single();
        // With "twice" the loop adds two equal bindings. With "missing" neither the loop nor the
        // conditions below bind a cook.
        int cookBindings = fault == "twice" ? 2 : 0;
        for (int i = 0; i < cookBindings; i++) container.Bind<ICook>().To<Cook>();
        if (fault == "without interface") container.Bind<Cook>();
        if (fault == "with id") container.Bind<ICook>().Id("head").To<Cook>();
        // The condition names Owner, but it is the canteen that asks for the cook, so the binding
        // doesn't apply.
        if (fault == "for others") container.Bind<ICook>().To<Cook>().WhenInjectedInto<Owner>();

        var error = Assert.Throws<ContainerException>(() => container.Resolve<Owner>());
        Assert.Contains(message, error.Message);
        Assert.EndsWith("While creating: BindingTests.Owner > BindingTests.Canteen", error.Message);

        // Replaces however many cook bindings the case added (none, one or two). The same single
        // Owner and Canteen bindings must then work, so the failed attempt may not leave a broken
        // instance behind.
        container.Rebind<ICook>().To<Cook>();
        Assert.NotNull(container.Resolve<Owner>());
    }

    interface IRepairs;
    interface ICook { string Dish { get; } }

    sealed class Engineer : IRepairs;

    sealed class Cook : ICook
    {
        public string Dish { get; init; } = "bread";
    }

    sealed class Canteen(ICook cook)
    {
        public ICook Cook { get; } = cook;
    }

    sealed class Owner
    {
        /// <summary>
        /// Requested through a member, while the canteen gets its cook through the constructor.
        /// Together they give the path "Owner &gt; Canteen" in the message.
        /// </summary>
        [Inject] public Canteen Canteen { get; } = null!;
    }

    sealed class Guest(int seats, [InjectOptional] Engineer? engineer)
    {
        [Inject] readonly ICook cook = null!;
        [Inject] public readonly string Name = "";
        [InjectOptional] readonly IRepairs? repairs;

        public string Report = "";

        /// <summary>
        /// Runs after the members are set. Run earlier, it would meet a null cook and an empty
        /// name.
        /// </summary>
        [Inject]
        void Init() => Report = $"{Name} {seats} {cook.Dish}, {(engineer == null && repairs == null ? "no" : "an")} engineer";
    }

    sealed class Left
    {
        [Inject] public readonly Right Right = null!;
        [Inject] public readonly Lazy<Right> LazyRight = null!;
    }

    sealed class Right
    {
        [Inject] public readonly Left Left = null!;
    }

    sealed record Egg(Hen Hen);
    sealed record Hen(Egg Egg);
}
