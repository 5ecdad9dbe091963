namespace Vell.Engine;

/// <summary>
/// Marks what the container injects before the first callback: fields, properties, and methods, which are called last. On a constructor, it
/// chooses the one to use. On a parameter, it is only needed for an identifier.
/// </summary>
[AttributeUsage(
    AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Parameter
    | AttributeTargets.Method | AttributeTargets.Constructor)]
public class InjectAttribute(object? id = null) : Attribute
{
    /// <summary>The identifier of the requested binding.</summary>
    public object? Id { get; } = id;
    public virtual bool IsOptional => false;
}

/// <summary>
/// Like <see cref="InjectAttribute"/>, but it isn't an error if nothing is bound: a member then keeps its value, and a parameter gets its
/// default.
/// </summary>
public class InjectOptionalAttribute(object? id = null) : InjectAttribute(id)
{
    public override bool IsOptional => true;
}
