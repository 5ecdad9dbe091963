using Vell.Framework.Data;

namespace Kestra.Vantrel.AnalyticsService;

public sealed class AnalyticsEventContext(string contextName, IAnalyticsEventContext? parentContext) : AnalyticsParameterContainer, IAnalyticsEventContext
{
    public event Action? OnWillReadParameters;

    public string ContextName => contextName;
    public IAnalyticsEventContext? ParentContext => parentContext;

    public override IDataContainer ParameterDataContainer
    {
        get
        {
            OnWillReadParameters?.Invoke();
            return paramContainer;
        }
    }
}
