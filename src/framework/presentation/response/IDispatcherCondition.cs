using Kestra.Vantrel.Util;

namespace Vell.Framework.Presentation;

/// <summary>What a conditional dispatcher waits for.</summary>
public interface IDispatcherCondition
{
    IDiscernibleValue<bool> DiscernibleCondition { get; }
}
