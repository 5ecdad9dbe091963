namespace Vell.Framework.Core;

public enum HierarchyComponentEventType
{
    SiblingIndexChanged = 0,
    ParentChanged = 1,
    Invalidate = 2,
}

/// <param name="DistanceUpHierarchy">How many levels above the receiver the changed transform is; 0: the same object.</param>
/// <param name="Transform">The changed transform.</param>
public readonly record struct HierarchyComponentEvent(
    int DistanceUpHierarchy, HierarchyComponentEventType EventType, Transform Transform);

/// <summary>Hears of changes of parent or order, its own and those above, if they are made by <see cref="HierarchyExtensions"/>.</summary>
public interface IHierarchyComponent
{
    void HierarchyChanged(HierarchyComponentEvent evt);
}
