namespace Vell.Framework.Data;

/// <summary>An object that keeps its state in a data container.</summary>
public interface IMutableDataContainerBacked
{
    IMutableDataContainer BackingMutableDataContainer { get; }
}
