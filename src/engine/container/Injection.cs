namespace Vell.Engine;

/// <summary>An injection that is requested from a container: what to inject, and into which object.</summary>
public readonly struct Injection
{
    internal Injection(
        Container container, Type contract, object? id = null, Type? receiverType = null, object? receiver = null, SceneObject? nearestObject = null,
        string? member = null)
    {
        Container = container;
        Contract = contract;
        Id = id;
        ReceiverType = receiverType;
        Receiver = receiver;
        Object = nearestObject;
        Member = member;
    }

    Injection(in Injection request, Binding binding)
    {
        this = request;
        Container = binding.Owner;
        Binding = binding;
    }

    /// <summary>The container that has the binding. It may be an ancestor of the receiver's container.</summary>
    public Container Container { get; }
    public Type Contract { get; }
    public object? Id { get; }

    /// <summary>The class into which the requested object is injected; null for calls of <see cref="Engine.Container.Resolve{T}"/>.</summary>
    public Type? ReceiverType { get; }

    /// <summary>The object into which the requested one is injected; null while the arguments of its constructor are resolved.</summary>
    public object? Receiver { get; }

    /// <summary>The receiver's scene object. For a plain class, that of the nearest component for which it is created.</summary>
    public SceneObject? Object { get; }

    /// <summary>The name of the field, property or parameter that receives the requested object.</summary>
    internal string? Member { get; }
    internal Binding? Binding { get; }

    internal Injection WithBinding(Binding binding) => new(this, binding);

    /// <summary>Returns a request of the same receiver for something else.</summary>
    internal Injection For(Container container, Type contract, object? id) => new(container, contract, id, ReceiverType, Receiver, Object, Member);
}
