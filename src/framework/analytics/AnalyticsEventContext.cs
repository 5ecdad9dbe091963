/*
 * Keeps the parameters of one context and links it to the context around it, running the handlers
 * on each read.
 */
using Vell.Framework.Data;

namespace Kestra.Vantrel.AnalyticsService;

public sealed class AnalyticsEventContext(string contextName, IAnalyticsEventContext? parentContext) : AnalyticsParameterContainer, IAnalyticsEventContext
{
    /// <summary>Raised before the parameters are read, so that handlers can update them.</summary>
    public event Action? OnWillReadParameters;

    public string ContextName => contextName;
    public IAnalyticsEventContext? ParentContext => parentContext;

    public override IDataContainer ParameterDataContainer
    {
        get
        {
            // A handler that reads this property would raise the event again.
            OnWillReadParameters?.Invoke();
            return paramContainer;
        }
    }
}
