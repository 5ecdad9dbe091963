namespace Vell.Engine;

/// <summary>
/// The services of one context. What it doesn't know it asks of its <see cref="Parent"/>; the nearest binding wins. A list receives
/// every binding of its element type, those of the ancestors first.
/// </summary>
public sealed partial class Container : IDisposable
{
    readonly record struct Key(Type Contract, object? Id);

    readonly List<Binding> bindings = [];
    readonly Dictionary<Key, List<Binding>> index = [];
    readonly Dictionary<Key, Candidates> known = [];
    readonly List<IDisposable> owned = [];
    int indexed;
    int changes, changesWhenKnown;
    bool isDisposed;

    public Container(Container? parent = null, string name = "Container")
    {
        Parent = parent;
        Name = name;
        Scene = parent?.Scene;
        DefaultParent = parent?.DefaultParent;
        Instantiator = new(this);
        Signals = new(parent?.Signals);
    }

    public Container? Parent { get; }
    public string Name { get; }
    public Instantiator Instantiator { get; }
    public SignalBus Signals { get; }

    /// <summary>Where the objects live that this container makes.</summary>
    internal Scene? Scene { get; init; }

    /// <summary>The object below which new ones are put; null: at the root of the scene.</summary>
    internal Transform? DefaultParent { get; init; }

    public Binding<T> Bind<T>() => Add(new Binding<T>(this, [typeof(T)]));

    /// <summary>One object for several contracts.</summary>
    public Binding<T1> Bind<T1, T2>() => Add(new Binding<T1>(this, [typeof(T1), typeof(T2)]));

    /// <summary>Binds every interface of the class, but not the class itself.</summary>
    public Binding<T> BindInterfacesOf<T>() => Add(new Binding<T>(this, [.. Binding<T>.InterfacesOf(typeof(T))]));

    /// <summary>Takes the place of what this container has bound to the contract so far.</summary>
    public Binding<T> Rebind<T>(object? id = null)
    {
        foreach (var binding in bindings)
            if (Equals(binding.Key, id)) binding.Contracts.Remove(typeof(T));
        ClearIndex();
        return Bind<T>().Id(id);
    }

    /// <summary>A factory class that makes its product by the container; see <see cref="Factory{TProduct}"/>.</summary>
    public FactoryBinding<TFactory> BindFactory<TFactory>() where TFactory : FactoryBase => Add(new FactoryBinding<TFactory>(this));

    /// <summary>A pool that makes its items by the container; see <see cref="MemoryPool{TItem}"/>.</summary>
    public PoolBinding<TPool> BindPool<TPool>() where TPool : PoolBase => Add(new PoolBinding<TPool>(this));

    /// <summary>Makes the installer, fills it and lets it bind into this container.</summary>
    public void Install<TInstaller>(params ReadOnlySpan<object?> arguments) where TInstaller : class, IInstaller =>
        Instantiator.Create<TInstaller>(arguments).InstallBindings();

    /// <summary>Fills an installer that exists already and lets it bind into this container.</summary>
    public void Install(IInstaller installer)
    {
        Inject(installer);
        installer.InstallBindings();
    }

    /// <summary>
    /// Makes what answers the contract as soon as this context has installed, in the order of these calls: for what a shared installer binds
    /// and only some scenes need from the start.
    /// </summary>
    public void ResolveAfterInstall<T>() => Add(new Binding<object>(this, [typeof(ResolvedAfterInstall<T>)]).ToGetter<T>(static made => made)).Eager();

    public T Resolve<T>(object? id = null) => (T)Get(new(this, typeof(T), id))!;

    /// <summary>Null (or the default) when nothing is bound.</summary>
    public T? TryResolve<T>(object? id = null) => Get(new(this, typeof(T), id), isOptional: true) is T found ? found : default;

    public bool Has<T>(object? id = null) => !CandidatesFor(new(typeof(T), id)).IsEmpty;

    /// <summary>A container below this one that ends with it; its objects are put below <paramref name="home"/>, if one is given.</summary>
    public Container CreateSubContainer(Action<Container>? install = null, Transform? home = null)
    {
        var sub = new Container(this, $"{Name}, sub-container") { DefaultParent = home ?? DefaultParent };
        owned.Add(sub);
        sub.Run(install);
        return sub;
    }

    /// <summary>Disposes the singles that this container constructed, last made first.</summary>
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
            catch (Exception exception) when (World.HasCurrent)
            {
                World.Current.Log.Exception(exception, owned[i]);
            }
        }
        owned.Clear();
        Signals.Dispose();
    }

    public override string ToString() => Name;

    internal Resources Resources => World.Current.Resources;

    internal Scene FindScene() => Scene ?? World.Current.Scenes.Active
        ?? throw new ContainerException($"There is no scene that '{Name}' could make objects in");

    internal void Run(Action<Container>? install)
    {
        install?.Invoke(this);
        CreateEager();
    }

    /// <summary>Makes what is bound as eager. Contexts do this themselves; it is for containers that are filled by hand.</summary>
    public void CreateEager()
    {
        for (int i = 0; i < bindings.Count; i++)
            if (bindings[i] is { IsEager: true, Contracts.Count: > 0 } binding) binding.Get(new(this, binding.Contracts[0], binding.Key));
    }

    /// <summary>Makes every single that nobody has needed yet: a test that all of them find what they need.</summary>
    public void CreateSingles()
    {
        for (int i = 0; i < bindings.Count; i++)
            if (bindings[i] is { IsSingle: true, Condition: null, Contracts.Count: > 0 } binding)
                binding.Get(new(this, binding.Contracts[0], binding.Key));
    }

    /// <summary>The contract of bindings that nobody asks for.</summary>
    static class ResolvedAfterInstall<T>;

    internal object? Get(in Injection request, bool isOptional = false)
    {
        var binding = CandidatesFor(new(request.Contract, request.Id)).Choose(request);
        if (binding == null) return isOptional ? null : throw new ContainerException(Missing(request));
        var answer = binding.Get(request);
        if (answer != null) ContextSetup.EnsureInjected(answer);
        if (answer == null && binding.MustFind && !isOptional)
            throw new ContainerException($"No {request.Contract.Readable()} is in reach of {DescribeReceiver(request)}");
        return answer;
    }

    /// <summary>From this container alone, for what only its owner may answer.</summary>
    internal object? ResolveOwn(Type contract, object? id)
    {
        UpdateIndex();
        if (!index.ContainsKey(new(contract, id))) id = null;
        if (!index.ContainsKey(new(contract, id))) throw new ContainerException($"'{Name}' binds no {contract.Readable()} of its own");
        return Get(new(this, contract, id));
    }

    /// <summary>Whether somebody bound it here or above; lists and lazy values of it don't count.</summary>
    internal bool IsBound(Type contract, object? id)
    {
        for (var at = this; at != null; at = at.Parent)
        {
            at.UpdateIndex();
            if (at.index.ContainsKey(new(contract, id))) return true;
        }
        return false;
    }

    internal void BindArguments(Arguments arguments)
    {
        for (int i = 0; i < arguments.Count; i++) Add(new Binding<object?>(this, [arguments[i].Type])).ToInstance(arguments[i].Value);
    }

    internal bool HasOwn(Type contract)
    {
        UpdateIndex();
        return index.ContainsKey(new(contract, null));
    }

    internal void GetAll(in Injection request, List<object> into)
    {
        Parent?.GetAll(request, into);
        UpdateIndex();
        if (!index.TryGetValue(new(request.Contract, request.Id), out var own)) return;
        foreach (var binding in own)
        {
            if (binding.Condition?.Invoke(request) == false) continue;
            int before = into.Count;
            binding.GetAll(request, into);
            for (int i = before; i < into.Count; i++) ContextSetup.EnsureInjected(into[i]);
        }
    }

    internal void Own(IDisposable made) => owned.Add(made);

    internal void ClearIndex()
    {
        index.Clear();
        indexed = 0;
        changes++;
    }

    TBinding Add<TBinding>(TBinding binding) where TBinding : Binding
    {
        bindings.Add(binding);
        changes++;
        return binding;
    }

    void UpdateIndex()
    {
        for (; indexed < bindings.Count; indexed++)
        {
            var binding = bindings[indexed];
            binding.IsIndexed = true;
            foreach (var contract in binding.Contracts)
            {
                var key = new Key(contract, binding.Key);
                if (!index.TryGetValue(key, out var same)) index.Add(key, same = []);
                same.Add(binding);
            }
        }
    }

    Candidates CandidatesFor(in Key key)
    {
        int allChanges = 0;
        for (var at = this; at != null; at = at.Parent) allChanges += at.changes;
        if (allChanges != changesWhenKnown) known.Clear();
        changesWhenKnown = allChanges;
        if (known.TryGetValue(key, out var candidates)) return candidates;
        candidates = new();
        for (var at = this; at != null; at = at.Parent)
        {
            at.UpdateIndex();
            if (at.index.TryGetValue(key, out var own)) candidates.Add(own);
        }
        if (candidates.IsEmpty && BuiltIn.For(this, key.Contract, key.Id) is { } builtIn) candidates.Add([builtIn]);
        known.Add(key, candidates);
        return candidates;
    }

    string Missing(in Injection request)
    {
        var id = request.Id == null ? "" : $" with the id '{request.Id}'";
        return $"Nothing is bound to {request.Contract.Readable()}{id} in '{Name}' or above; {DescribeReceiver(request)} wants it";
    }

    static string DescribeReceiver(in Injection request) =>
        request.ReceiverType == null ? "a call of Resolve" : $"{request.ReceiverType.Readable()} (as '{request.Member}')";
}
