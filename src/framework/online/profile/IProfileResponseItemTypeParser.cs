using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>Turns the value under one root key into items.</summary>
public interface IProfileResponseItemTypeParser<out T> where T : class
{
    /// <param name="success">False when something could not be read; the answer then holds what came before it.</param>
    IEnumerable<T> ParseResponseDataValue(string key, DataValue value, out bool success);
}
