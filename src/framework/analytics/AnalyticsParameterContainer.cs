/*
 * Gives events and contexts one mutable store for typed parameters, while the derived class
 * decides through ParameterDataContainer what happens when that store is read.
 */
using Vell.Framework.Data;

namespace Kestra.Vantrel.AnalyticsService;

/// <summary>Stores integers with 64 bits and floating-point numbers in double precision.</summary>
public abstract class AnalyticsParameterContainer : IAnalyticsParameterContainer
{
    private protected readonly MutableDataContainer paramContainer = new();

    public abstract IDataContainer ParameterDataContainer { get; }

    public void SetParam(string key, string value) => paramContainer.SetValue(key, value);
    public void SetParam(string key, int value) => paramContainer.SetValue(key, value);
    public void SetParam(string key, long value) => paramContainer.SetValue(key, value);
    public void SetParam(string key, float value) => paramContainer.SetValue(key, value);
    public void SetParam(string key, bool value) => paramContainer.SetValue(key, value);

    /// <summary>
    /// Reads the other container through its property, so that a context runs its
    /// OnWillReadParameters handlers before its values are copied.
    /// </summary>
    public void SetParameters(IAnalyticsParameterContainer paramsToAdd) => paramContainer.SetAllValuesFrom(paramsToAdd.ParameterDataContainer);
}
