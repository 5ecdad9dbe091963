namespace Vell.Engine;

/// <summary>
/// How a context answers requests for some contracts. Without <see cref="BindingSteps.Single"/> each request makes or looks up anew.
/// </summary>
public abstract class Binding
{
    internal delegate object? Source(in Injection injection);

    internal readonly Container Owner;
    internal readonly List<Type> Contracts;
    internal bool IsIndexed;
    internal Source Make = null!;

    /// <summary>Set where "nothing there" is an error unless the receiver's wish is optional.</summary>
    internal bool MustFind;
    internal object? Key;
    internal Func<Injection, bool>? Condition;
    internal bool IsSingle, IsEager;

    bool isMade;
    int creationDepth;
    object? instance;

    private protected Binding(Container owner, List<Type> contracts) => (Owner, Contracts) = (owner, contracts);

    /// <summary>Answers only injections into this class (or classes derived from it).</summary>
    public Binding WhenInjectedInto<TReceiver>() =>
        this.When(static injection => typeof(TReceiver).IsAssignableFrom(injection.ReceiverType));

    internal object? Get(in Injection request)
    {
        if (isMade) return instance;
        // A single that needs itself can't be made; what is made anew each time may nest, but not without end.
        if (creationDepth > (IsSingle ? 0 : 100))
            return instance ?? throw new ContainerException(
                $"{request.Contract.Readable()} needs itself to be made. Break the circle with an injected field or a Lazy");
        creationDepth++;
        try
        {
            var made = Make(request.WithBinding(this));
            if (IsSingle && made != null) (instance, isMade) = (made, true);
            return made;
        }
        finally
        {
            creationDepth--;
            if (!isMade) instance = null;
        }
    }

    internal virtual void GetAll(in Injection request, List<object> into)
    {
        if (Get(request) is { } one) into.Add(one);
    }

    /// <summary>Makes a single known before its members are filled, so that objects may refer to each other in circles.</summary>
    internal void ExposeEarly(object constructed)
    {
        if (IsSingle) instance = constructed;
    }

    internal void KeyChanged()
    {
        if (IsIndexed) Owner.ClearIndex();
    }
}

/// <summary>Steps that every kind of binding shares.</summary>
public static class BindingSteps
{
    /// <summary>Made once, at the first request, and kept. What the container constructed itself is disposed with the context.</summary>
    public static TBinding Single<TBinding>(this TBinding binding) where TBinding : Binding
    {
        binding.IsSingle = true;
        return binding;
    }

    /// <summary>Made as soon as the context has installed, in the order of the bindings.</summary>
    public static TBinding Eager<TBinding>(this TBinding binding) where TBinding : Binding
    {
        binding.IsEager = true;
        return binding;
    }

    /// <summary>Answers only requests with this identifier; null: those without any.</summary>
    public static TBinding Id<TBinding>(this TBinding binding, object? id) where TBinding : Binding
    {
        binding.Key = id;
        binding.KeyChanged();
        return binding;
    }

    /// <summary>Answers only requests that pass the test, and is preferred to a binding that answers all.</summary>
    public static TBinding When<TBinding>(this TBinding binding, Func<Injection, bool> condition) where TBinding : Binding
    {
        binding.Condition = condition;
        return binding;
    }
}
