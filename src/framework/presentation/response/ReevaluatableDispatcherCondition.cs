using Kestra.Vantrel;
using Kestra.Vantrel.Util;

namespace Vell.Framework.Presentation;

/// <summary>A condition that can be evaluated again on request.</summary>
public abstract class ReevaluatableDispatcherCondition : VantrelInitializableBehaviour, IDispatcherCondition
{
    public abstract IDiscernibleValue<bool> DiscernibleCondition { get; }
    public abstract void EvaluateCondition();
}
