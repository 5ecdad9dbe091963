using Vell.Framework.Data;

namespace Kestra.Vantrel.AnalyticsService;

/// <summary>A set of typed values that are reported together; a later value takes the place of an earlier one with its key.</summary>
public interface IAnalyticsParameterContainer
{
    IDataContainer ParameterDataContainer { get; }

    void SetParam(string key, string value);
    void SetParam(string key, int value);
    void SetParam(string key, long value);
    void SetParam(string key, float value);
    void SetParam(string key, bool value);

    /// <summary>Copies what the other holds now.</summary>
    void SetParameters(IAnalyticsParameterContainer paramsToAdd);
}
