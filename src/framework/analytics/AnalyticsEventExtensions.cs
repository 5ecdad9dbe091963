using Vell.Framework.Data;

namespace Kestra.Vantrel.AnalyticsService;

public static class AnalyticsEventExtensions
{
    /// <summary>Returns the parameters of the event together with those of its contexts. The event itself stays unchanged.</summary>
    /// <param name="prependContextName">Whether to prefix the keys of the event, and of the innermost context, with the respective name and a dot. Ignored if no context is included.</param>
    public static IDataContainer ConstructCombinedParameterDataContainer(
        this IAnalyticsEvent evt, bool includeParentContextParams, bool prependContextName)
    {
        if (!includeParentContextParams || evt.ParentContext == null) return evt.ParameterDataContainer;
        var values = new Dictionary<string, DataValue>();
        RecursiveAppendParentContextParams(evt.ParentContext, values, prependContextName);
        Append(evt, values, prependContextName ? evt.EventName : null);

        var combined = new MutableDataContainer();
        foreach (var (key, value) in values) combined.SetValue(key, value);
        return combined;
    }

    public static Dictionary<string, object?> ConstructParameterDictionary(this IAnalyticsEvent evt) => evt.ParameterDataContainer.ToDictionaryStringObject();

    /// <summary>Returns the contexts around the event, the outermost first.</summary>
    public static List<IAnalyticsEventContext> ConstructOrderedListOfParentContexts(this IAnalyticsEvent evt)
    {
        var contexts = new List<IAnalyticsEventContext>();
        for (var context = evt.ParentContext; context != null; context = context.ParentContext) contexts.Add(context);
        contexts.Reverse();
        return contexts;
    }

    /// <summary>Adds the parameters of the context and of all contexts around it. Inner contexts override outer ones.</summary>
    /// <param name="prependContextName">Whether to prefix the keys of the given context with its name and a dot.</param>
    public static void RecursiveAppendParentContextParams(IAnalyticsEventContext context, Dictionary<string, DataValue> dictionary, bool prependContextName)
    {
        if (context.ParentContext != null) RecursiveAppendParentContextParams(context.ParentContext, dictionary, prependContextName: false);
        Append(context, dictionary, prependContextName ? context.ContextName : null);
    }

    static void Append(IAnalyticsParameterContainer source, Dictionary<string, DataValue> target, string? prefix)
    {
        var parameters = source.ParameterDataContainer;
        foreach (string key in parameters.GetKeys()) target[prefix == null ? key : $"{prefix}.{key}"] = parameters.GetDataValue(key)!;
    }
}
