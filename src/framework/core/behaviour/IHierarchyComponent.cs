namespace Vell.Framework.Core;

public enum HierarchyComponentEventType
{
    SiblingIndexChanged = 0,
    ParentChanged = 1,

    /// <summary>Sent on request, without a change to the hierarchy.</summary>
    Invalidate = 2,
}

/// <param name="DistanceUpHierarchy">How many levels the changed transform is above the receiver. 0 for the same object.</param>
/// <param name="Transform">The changed transform.</param>
public readonly record struct HierarchyComponentEvent(
    int DistanceUpHierarchy, HierarchyComponentEventType EventType, Transform Transform);

/// <summary>Notified when its own or a higher transform gets another parent or sibling index through <see cref="HierarchyExtensions"/>.</summary>
public interface IHierarchyComponent
{
    void HierarchyChanged(HierarchyComponentEvent evt);
}
