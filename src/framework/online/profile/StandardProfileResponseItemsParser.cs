using System.Diagnostics.CodeAnalysis;
using Vell.Framework.Data;

namespace Vell.Framework.Online;

// Not used by the game: all types in this file.

public interface IProfileResponseParserRegistry<T> where T : class
{
    /// <summary>Replaces any parser that is already registered for the key.</summary>
    void RegisterParser(string responseKey, IProfileResponseItemTypeParser<T> parser);
    bool TryGetParser(string responseKey, [NotNullWhen(true)] out IProfileResponseItemTypeParser<T>? parser);
}

public sealed class StandardProfileResponseParserRegistry<T> : IProfileResponseParserRegistry<T> where T : class
{
    readonly Dictionary<string, IProfileResponseItemTypeParser<T>> _parserDict = [];

    public void RegisterParser(string responseKey, IProfileResponseItemTypeParser<T> parser) => _parserDict[responseKey] = parser;

    public bool TryGetParser(string responseKey, [NotNullWhen(true)] out IProfileResponseItemTypeParser<T>? parser) =>
        _parserDict.TryGetValue(responseKey, out parser);
}

/// <summary>Delegates each top-level key of the response to its registered parser. Unknown keys are errors.</summary>
public sealed class StandardProfileResponseItemsParser<T>(IProfileResponseParserRegistry<T> parserRegistry)
    : IProfileResponseItemTypeParser<T> where T : class
{
    public IEnumerable<T> ParseResponseDataValue(string key, DataValue value, out bool success)
    {
        if (parserRegistry.TryGetParser(key, out var parser)) return parser.ParseResponseDataValue(key, value, out success);
        Snitch.LogError("Failed to retrieve response item parser for key: " + key);
        success = false;
        return [];
    }
}
