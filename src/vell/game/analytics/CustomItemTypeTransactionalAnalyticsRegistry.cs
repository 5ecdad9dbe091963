using System.Diagnostics.CodeAnalysis;

namespace Vell.Game.Analytics;

/// <summary>Who reports the changes of which type of custom items. Without a reporter they are not reported.</summary>
public sealed class CustomItemTypeTransactionalAnalyticsRegistry
{
    readonly Dictionary<string, ICustomItemTransactionalAnalyticsReporter> _typeToReporter = [];

    public void RegisterReporter(string itemType, ICustomItemTransactionalAnalyticsReporter reporter) => _typeToReporter[itemType] = reporter;

    public void RemoveReporter(string itemType) => _typeToReporter.Remove(itemType);

    public bool TryGetAnalyticsReporterForType(
        string customItemType, [NotNullWhen(true)] out ICustomItemTransactionalAnalyticsReporter? reporter) =>
        _typeToReporter.TryGetValue(customItemType, out reporter);
}
