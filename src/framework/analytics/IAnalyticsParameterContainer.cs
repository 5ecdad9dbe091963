using Vell.Framework.Data;

namespace Kestra.Vantrel.AnalyticsService;

/// <summary>A set of typed values that are reported together. Setting a key again replaces its value.</summary>
public interface IAnalyticsParameterContainer
{
    IDataContainer ParameterDataContainer { get; }

    void SetParam(string key, string value);
    void SetParam(string key, int value);
    void SetParam(string key, long value);
    void SetParam(string key, float value);
    void SetParam(string key, bool value);

    /// <summary>Copies the current parameters of the other container.</summary>
    void SetParameters(IAnalyticsParameterContainer paramsToAdd);
}
