namespace Vell.Framework.Online;

public readonly record struct KeyParserPair<T>(string Key, IProfileResponseItemTypeParser<T> Parser) where T : class;

/// <summary>The parsers of the response's top-level keys that the game knows, in the order in which the keys are parsed and applied.</summary>
public sealed class OrderedParserRegistry<T> where T : class
{
    readonly List<KeyParserPair<T>> _parsers = [];

    /// <summary>A key that is registered twice is read twice.</summary>
    public void RegisterParser(string key, IProfileResponseItemTypeParser<T> parser) => _parsers.Add(new(key, parser));

    public IEnumerable<KeyParserPair<T>> EnumerateKeyParserPairs() => _parsers;
}
