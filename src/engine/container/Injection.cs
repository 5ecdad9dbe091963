namespace Vell.Engine;

/// <summary>One request to a container: what is wanted, and for whom.</summary>
public readonly struct Injection
{
    internal Injection(
        Container container, Type contract, object? id = null, Type? receiverType = null, object? receiver = null, SceneObject? near = null,
        string? member = null)
    {
        Container = container;
        Contract = contract;
        Id = id;
        ReceiverType = receiverType;
        Receiver = receiver;
        Object = near;
        Member = member;
    }

    Injection(in Injection request, Binding binding)
    {
        this = request;
        Container = binding.Owner;
        Binding = binding;
    }

    /// <summary>The container that holds the binding; it is above the receiver's when a parent context answers.</summary>
    public Container Container { get; }
    public Type Contract { get; }
    public object? Id { get; }

    /// <summary>The class that receives the answer; null when somebody called <see cref="Engine.Container.Resolve{T}"/>.</summary>
    public Type? ReceiverType { get; }

    /// <summary>The object that receives the answer; null while its constructor's arguments are gathered.</summary>
    public object? Receiver { get; }

    /// <summary>The receiver's scene object; for a plain class that of the nearest component it is being made for.</summary>
    public SceneObject? Object { get; }

    /// <summary>The field, property or parameter that receives the answer.</summary>
    internal string? Member { get; }
    internal Binding? Binding { get; }

    internal Injection WithBinding(Binding binding) => new(this, binding);
}
