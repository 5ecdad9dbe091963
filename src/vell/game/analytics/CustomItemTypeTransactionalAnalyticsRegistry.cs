using System.Diagnostics.CodeAnalysis;

namespace Vell.Game.Analytics;

/// <summary>Knows which reporter is responsible for which type of custom items. Changes of types without a reporter aren't reported.</summary>
public sealed class CustomItemTypeTransactionalAnalyticsRegistry
{
    readonly Dictionary<string, ICustomItemTransactionalAnalyticsReporter> _typeToReporter = [];

    public void RegisterReporter(string itemType, ICustomItemTransactionalAnalyticsReporter reporter) => _typeToReporter[itemType] = reporter;

    public void RemoveReporter(string itemType) => _typeToReporter.Remove(itemType);

    public bool TryGetAnalyticsReporterForType(
        string customItemType, [NotNullWhen(true)] out ICustomItemTransactionalAnalyticsReporter? reporter) =>
        _typeToReporter.TryGetValue(customItemType, out reporter);
}
