using Vell.Framework.Data;

namespace Kestra.Vantrel.AnalyticsService;

public static class AnalyticsEventExtensions
{
    /// <summary>What the event and its contexts know together, without copying it into the event.</summary>
    /// <param name="prependContextName">Puts "name." before the keys of the event and of its own context.</param>
    public static IDataContainer ConstructCombinedParameterDataContainer(
        this IAnalyticsEvent evt, bool includeParentContextParams, bool prependContextName)
    {
        if (!includeParentContextParams || evt.ParentContext == null) return evt.ParameterDataContainer;
        var all = new Dictionary<string, DataValue>();
        RecursiveAppendParentContextParams(evt.ParentContext, all, prependContextName);
        Append(evt, all, prependContextName ? evt.EventName : null);

        var combined = new MutableDataContainer();
        foreach (var (key, value) in all) combined.SetValue(key, value);
        return combined;
    }

    public static Dictionary<string, object?> ConstructParameterDictionary(this IAnalyticsEvent evt) => evt.ParameterDataContainer.ToDictionaryStringObject();

    /// <summary>The outermost first.</summary>
    public static List<IAnalyticsEventContext> ConstructOrderedListOfParentContexts(this IAnalyticsEvent evt)
    {
        var contexts = new List<IAnalyticsEventContext>();
        for (var at = evt.ParentContext; at != null; at = at.ParentContext) contexts.Add(at);
        contexts.Reverse();
        return contexts;
    }

    public static void RecursiveAppendParentContextParams(IAnalyticsEventContext context, Dictionary<string, DataValue> dictionary, bool prependContextName)
    {
        if (context.ParentContext != null) RecursiveAppendParentContextParams(context.ParentContext, dictionary, prependContextName: false);
        Append(context, dictionary, prependContextName ? context.ContextName : null);
    }

    static void Append(IAnalyticsParameterContainer from, Dictionary<string, DataValue> to, string? prefix)
    {
        var parameters = from.ParameterDataContainer;
        foreach (string key in parameters.GetKeys()) to[prefix == null ? key : $"{prefix}.{key}"] = parameters.GetDataValue(key)!;
    }
}
