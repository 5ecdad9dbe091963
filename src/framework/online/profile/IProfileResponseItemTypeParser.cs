using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>Parses the value of one of the response's top-level keys into items.</summary>
public interface IProfileResponseItemTypeParser<out T> where T : class
{
    /// <param name="success">False if an element couldn't be parsed. The result then contains the elements before it.</param>
    IEnumerable<T> ParseResponseDataValue(string key, DataValue value, out bool success);
}
