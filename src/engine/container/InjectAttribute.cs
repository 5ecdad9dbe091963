namespace Vell.Engine;

/// <summary>
/// Filled by the container before the first callback: fields, properties, constructor arguments, or one method that is called last.
/// </summary>
[AttributeUsage(
    AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Parameter
    | AttributeTargets.Method | AttributeTargets.Constructor)]
public class InjectAttribute(object? id = null) : Attribute
{
    /// <summary>Asks for the binding made with this identifier.</summary>
    public object? Id { get; } = id;
    public virtual bool IsOptional => false;
}

/// <summary>The same, but null (or the default) when nothing is bound.</summary>
public class InjectOptionalAttribute(object? id = null) : InjectAttribute(id)
{
    public override bool IsOptional => true;
}
