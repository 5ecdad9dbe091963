using Kestra.Vantrel.Util;

namespace Vell.Framework.Presentation;

/// <summary>The condition for which a conditional dispatcher waits.</summary>
public interface IDispatcherCondition
{
    IDiscernibleValue<bool> DiscernibleCondition { get; }
}
