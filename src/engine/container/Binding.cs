namespace Vell.Engine;

/// <summary>
/// A rule by which a container finds or creates the object for requests of certain types, its contracts. Without
/// <see cref="BindingSteps.Single"/> it does so again for each request.
/// </summary>
public abstract class Binding
{
    internal delegate object? Source(in Injection injection);

    internal readonly Container Owner;
    internal readonly List<Type> Contracts;

    /// <summary>Whether the owner's index contains this binding, and so has to be rebuilt when the contracts or the identifier change.</summary>
    internal bool IsIndexed;

    /// <summary>Finds or creates the requested object.</summary>
    internal Source Make = null!;

    /// <summary>Where the binding looks for an existing object, for the message if it finds none. Null if it may find nothing.</summary>
    internal string? SearchedPlace;

    /// <summary>The identifier of the requests that this binding is for; null for those without one.</summary>
    internal object? RequiredId;
    internal Func<Injection, bool>? Condition;
    internal bool IsSingle, IsEager;

    /// <summary>The class of the objects, as far as it is known. Null for factories and pools.</summary>
    internal virtual Type? ImplementationType => null;

    /// <summary>Whether the singleton is complete. <see cref="instance"/> may be set earlier.</summary>
    bool isCreated;
    int creationDepth;
    object? instance;

    private protected Binding(Container owner, List<Type> contracts) => (Owner, Contracts) = (owner, contracts);

    /// <summary>Restricts the binding to injections into this class or classes derived from it.</summary>
    public Binding WhenInjectedInto<TReceiver>() =>
        this.When(static injection => typeof(TReceiver).IsAssignableFrom(injection.ReceiverType));

    internal object? Get(in Injection request)
    {
        if (isCreated) return instance;
        // A singleton that is requested during its own creation can only be returned if it has been constructed by now. Other bindings may be
        // nested, but not endlessly.
        if (creationDepth > (IsSingle ? 0 : 100))
            return instance ?? throw new ContainerException(
                $"{request.Contract.Readable()} depends on itself. "
                + (IsSingle ? "Replace a constructor's parameter by an [Inject] field or a Lazy" : "Bind at least one class of the cycle with Single"));
        creationDepth++;
        try
        {
            var created = Make(request.WithBinding(this));
            if (IsSingle && created != null) (instance, isCreated) = (created, true);
            return created;
        }
        finally
        {
            creationDepth--;
            if (!isCreated) instance = null;
        }
    }

    internal virtual void GetAll(in Injection request, List<object> results)
    {
        if (Get(request) is { } found) results.Add(found);
    }

    /// <summary>Makes a singleton available before its members are injected, so that objects can refer to each other in cycles.</summary>
    internal void KeepInstanceForCycles(object newInstance)
    {
        if (IsSingle) instance = newInstance;
    }

    internal void InvalidateIndex()
    {
        if (IsIndexed) Owner.ClearIndex();
    }
}

/// <summary>Options that all kinds of bindings share.</summary>
public static class BindingSteps
{
    /// <summary>
    /// Creates the object once, at the first request, and keeps it. Objects that the container constructed itself are disposed of with the
    /// context.
    /// </summary>
    public static TBinding Single<TBinding>(this TBinding binding) where TBinding : Binding
    {
        binding.IsSingle = true;
        return binding;
    }

    /// <summary>Creates the object as soon as the context has been set up, in the order of the bindings.</summary>
    public static TBinding Eager<TBinding>(this TBinding binding) where TBinding : Binding
    {
        binding.IsEager = true;
        return binding;
    }

    /// <summary>Restricts the binding to requests with this identifier; null means requests without one.</summary>
    public static TBinding Id<TBinding>(this TBinding binding, object? id) where TBinding : Binding
    {
        binding.RequiredId = id;
        binding.InvalidateIndex();
        return binding;
    }

    /// <summary>Restricts the binding to requests that pass the test. It is preferred to a binding without a condition.</summary>
    public static TBinding When<TBinding>(this TBinding binding, Func<Injection, bool> condition) where TBinding : Binding
    {
        binding.Condition = condition;
        return binding;
    }
}
