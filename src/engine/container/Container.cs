namespace Vell.Engine;

/// <summary>
/// The dependency injection container of one context. Requests that it has no binding for go to its <see cref="Parent"/>, so the nearest
/// binding wins. An injected list receives every binding of its element type, those of the ancestors first.
/// </summary>
public sealed partial class Container : IDisposable
{
    readonly record struct Key(Type Contract, object? Id);

    readonly List<Binding> bindings = [];

    /// <summary>The first <see cref="indexedCount"/> bindings of this container by contract and identifier.</summary>
    readonly Dictionary<Key, List<Binding>> index = [];
    int indexedCount;

    /// <summary>The bindings of this container and its ancestors. Cleared when the sum of their change counts is no longer the same.</summary>
    readonly Dictionary<Key, Candidates> cachedCandidates = [];
    int changeCount, changeCountOfCache;

    /// <summary>The singletons and sub-containers that are disposed of with this container.</summary>
    readonly List<IDisposable> owned = [];
    bool isDisposed;

    public Container(Container? parent = null, string name = "Container")
    {
        Parent = parent;
        Name = name;
        Scene = parent?.Scene;
        DefaultParent = parent?.DefaultParent;
        Instantiator = new(this);
        Signals = new(this);
    }

    public Container? Parent { get; }
    public string Name { get; }
    public Instantiator Instantiator { get; }
    public SignalBus Signals { get; }

    /// <summary>The scene in which this container creates objects.</summary>
    internal Scene? Scene { get; init; }

    /// <summary>The parent of the objects that this container creates; null places them at the root of the scene.</summary>
    internal Transform? DefaultParent { get; init; }

    public Binding<T> Bind<T>() => Add(new Binding<T>(this, [typeof(T)]));

    /// <summary>Binds one object to several contracts.</summary>
    public Binding<T1> Bind<T1, T2>() => Add(new Binding<T1>(this, [typeof(T1), typeof(T2)]));

    /// <summary>Binds every interface of the class, but not the class itself.</summary>
    public Binding<T> BindInterfacesOf<T>() => Add(new Binding<T>(this, [.. Binding<T>.InterfacesOf(typeof(T))]));

    /// <summary>Replaces what this container has bound to the contract so far.</summary>
    public Binding<T> Rebind<T>(object? id = null)
    {
        foreach (var binding in bindings)
            if (Equals(binding.RequiredId, id)) binding.Contracts.Remove(typeof(T));
        ClearIndex();
        return Bind<T>().Id(id);
    }

    /// <summary>Binds a factory that creates its product through the container; see <see cref="Factory{TProduct}"/>.</summary>
    public FactoryBinding<TFactory> BindFactory<TFactory>() where TFactory : FactoryBase => Add(new FactoryBinding<TFactory>(this));

    /// <summary>Binds a pool that creates its items through the container; see <see cref="MemoryPool{TItem}"/>.</summary>
    public PoolBinding<TPool> BindPool<TPool>() where TPool : PoolBase => Add(new PoolBinding<TPool>(this));

    /// <summary>Creates an installer, injects it and lets it add its bindings to this container.</summary>
    public void Install<TInstaller>(params ReadOnlySpan<object?> arguments) where TInstaller : class, IInstaller =>
        Instantiator.Create<TInstaller>(arguments).InstallBindings();

    /// <summary>Injects an existing installer and lets it add its bindings to this container.</summary>
    public void Install(IInstaller installer)
    {
        Inject(installer);
        installer.InstallBindings();
    }

    /// <summary>
    /// Creates the object bound to the contract as soon as this context has been set up, in the order of these calls. Meant for services
    /// that a shared installer binds, but that only some scenes need from the start.
    /// </summary>
    public void ResolveAfterInstall<T>() => Add(new Binding<object>(this, [typeof(ResolvedAfterInstall<T>)]).ToGetter<T>(static value => value)).Eager();

    public T Resolve<T>(object? id = null) => (T)Get(new(this, typeof(T), id))!;

    /// <summary>Returns null (or the default) if nothing is bound.</summary>
    public T? TryResolve<T>(object? id = null) => Get(new(this, typeof(T), id), isOptional: true) is T found ? found : default;

    public bool Has<T>(object? id = null) => !CandidatesFor(new(typeof(T), id)).IsEmpty;

    /// <summary>
    /// Creates a container below this one, which is disposed of with it. Its objects are placed below <paramref name="defaultParent"/>, if given.
    /// </summary>
    public Container CreateSubContainer(Action<Container>? install = null, Transform? defaultParent = null)
    {
        var subContainer = new Container(this, $"{Name}, sub-container") { DefaultParent = defaultParent ?? DefaultParent };
        owned.Add(subContainer);
        subContainer.Run(install);
        return subContainer;
    }

    /// <summary>Disposes of the singletons that this container constructed, the last one first.</summary>
    public void Dispose()
    {
        if (isDisposed) return;
        isDisposed = true;
        Parent?.owned.Remove(this);
        for (int i = owned.Count - 1; i >= 0; i--)
        {
            try
            {
                owned[i].Dispose();
            }
            catch (Exception error) when (World.HasCurrent)
            {
                World.Current.Log.Exception(error, owned[i]);
            }
        }
        owned.Clear();
        Signals.Dispose();
    }

    public override string ToString() => Name;

    internal Resources Resources => World.Current.Resources;

    internal Scene FindScene() => Scene ?? World.Current.Scenes.Active
        ?? throw new ContainerException($"'{Name}' can't create objects while no scene is loaded");

    internal void Run(Action<Container>? install)
    {
        install?.Invoke(this);
        CreateEager();
    }

    /// <summary>Creates the eager bindings. Contexts do this themselves; call it only for containers that are filled by hand.</summary>
    public void CreateEager()
    {
        for (int i = 0; i < bindings.Count; i++)
            if (bindings[i] is { IsEager: true, Contracts.Count: > 0 } binding) binding.Get(new(this, binding.Contracts[0], binding.RequiredId));
    }

    /// <summary>Creates every singleton that hasn't been requested yet, to test that their dependencies can be resolved.</summary>
    public void CreateSingles()
    {
        for (int i = 0; i < bindings.Count; i++)
            if (bindings[i] is { IsSingle: true, Condition: null, Contracts.Count: > 0 } binding)
                binding.Get(new(this, binding.Contracts[0], binding.RequiredId));
    }

    /// <summary>The contract of the helper bindings of <see cref="ResolveAfterInstall{T}"/>. Nothing ever requests it.</summary>
    static class ResolvedAfterInstall<T>;

    internal object? Get(in Injection request, bool isOptional = false)
    {
        var binding = CandidatesFor(new(request.Contract, request.Id)).Choose(request);
        if (binding == null) return isOptional ? null : throw new ContainerException(DescribeMissingBinding(request));
        var found = binding.Get(request);
        if (found != null) ContextSetup.EnsureInjected(found);
        if (found == null && binding.SearchedPlace != null && !isOptional)
            throw new ContainerException($"There is no {request.Contract.Readable()} {binding.SearchedPlace}{DescribeReceiver(request)}");
        return found;
    }

    /// <summary>
    /// Resolves a contract that this container itself must bind, not one of its parents. Uses the binding without an identifier if there is
    /// none with this one.
    /// </summary>
    internal object? ResolveOwn(Type contract, object? id)
    {
        UpdateIndex();
        if (!index.ContainsKey(new(contract, id))) id = null;
        if (!index.ContainsKey(new(contract, id))) throw new ContainerException($"{contract.Readable()} must be bound in '{Name}' itself, not in a parent");
        return Get(new(this, contract, id));
    }

    /// <summary>Whether there is a binding for the contract, here or in a parent. Built-in lists and lazy values don't count.</summary>
    internal bool IsBound(Type contract, object? id)
    {
        for (var container = this; container != null; container = container.Parent)
        {
            container.UpdateIndex();
            if (container.index.ContainsKey(new(contract, id))) return true;
        }
        return false;
    }

    /// <summary>Binds each argument to its own type.</summary>
    internal void BindArguments(Arguments arguments)
    {
        for (int i = 0; i < arguments.Count; i++) Add(new Binding<object?>(this, [arguments[i].Type])).ToInstance(arguments[i].Value);
    }

    internal bool HasOwnBinding(Type contract)
    {
        UpdateIndex();
        return index.ContainsKey(new(contract, null));
    }

    internal void GetAll(in Injection request, List<object> results)
    {
        Parent?.GetAll(request, results);
        UpdateIndex();
        if (!index.TryGetValue(new(request.Contract, request.Id), out var ownBindings)) return;
        foreach (var binding in ownBindings)
        {
            if (binding.Condition?.Invoke(request) == false) continue;
            int firstNew = results.Count;
            binding.GetAll(request, results);
            for (int i = firstNew; i < results.Count; i++) ContextSetup.EnsureInjected(results[i]);
        }
    }

    /// <summary>Disposes of an object together with this container.</summary>
    internal void Own(IDisposable disposable) => owned.Add(disposable);

    internal void ClearIndex()
    {
        index.Clear();
        indexedCount = 0;
        changeCount++;
    }

    TBinding Add<TBinding>(TBinding binding) where TBinding : Binding
    {
        bindings.Add(binding);
        changeCount++;
        return binding;
    }

    void UpdateIndex()
    {
        for (; indexedCount < bindings.Count; indexedCount++)
        {
            var binding = bindings[indexedCount];
            binding.IsIndexed = true;
            foreach (var contract in binding.Contracts)
            {
                var key = new Key(contract, binding.RequiredId);
                if (!index.TryGetValue(key, out var sameKey)) index.Add(key, sameKey = []);
                sameKey.Add(binding);
            }
        }
    }

    Candidates CandidatesFor(in Key key)
    {
        int totalChangeCount = 0;
        for (var container = this; container != null; container = container.Parent) totalChangeCount += container.changeCount;
        if (totalChangeCount != changeCountOfCache) cachedCandidates.Clear();
        changeCountOfCache = totalChangeCount;
        if (cachedCandidates.TryGetValue(key, out var candidates)) return candidates;
        candidates = new();
        for (var container = this; container != null; container = container.Parent)
        {
            container.UpdateIndex();
            if (container.index.TryGetValue(key, out var ownBindings)) candidates.Add(ownBindings);
        }
        if (candidates.IsEmpty && BuiltIn.Find(this, key.Contract, key.Id) is { } builtIn) candidates.Add([builtIn]);
        cachedCandidates.Add(key, candidates);
        return candidates;
    }
}
