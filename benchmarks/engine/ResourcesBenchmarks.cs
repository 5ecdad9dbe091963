/*
 * Times the loading of many small JSON assets that refer to each other. SetUp writes the cards
 * into a temporary folder of this instance, the benchmark loads them all from there, and CleanUp
 * deletes the folder. Each of the five launches is a new process, so its first iteration pays for
 * the one-time initialisation and its second doesn't.
 */
using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using Vell.Engine;

namespace Vell.Benchmarks;

/// <summary>Goal: a thousand assets are loaded in under 150 ms on a cold start, including all initialisation that is done only once.</summary>
[SimpleJob(RunStrategy.ColdStart, launchCount: 5, iterationCount: 2)]
[MinColumn, MaxColumn]
public class ResourcesBenchmarks
{
    readonly string folder = Directory.CreateTempSubdirectory("vell-").FullName;

    [GlobalSetup]
    public void SetUp()
    {
        // The references form cycles: each card's next is the following one, and Card999 leads
        // back to Card0. Card200 has the friends Card400 (1400 % 1000) and Card600 (2600 % 1000),
        // while Card0 is its own friend twice.
        for (int i = 0; i < 1000; i++)
            File.WriteAllText(Path.Combine(folder, $"Card{i}.json"), $$"""
                {
                  "type": "BenchmarkCard",
                  "_id": "card_{{i}}", "_title": "card_{{i}}_title", "price": {{i}}, "weight": 1.5, "kind": "Rare", "tint": [1, 0.5, 0.25, 1],
                  "next": "Card{{(i + 1) % 1000}}", "friends": ["Card{{i * 7 % 1000}}", "Card{{i * 13 % 1000}}"],
                  "growth": { "keys": [{ "time": 0, "value": 1 }, { "time": 40, "value": 5 }] },
                  "levels": [{ "cost": 10, "gain": 0.5, "name": "a" }, { "cost": 20, "gain": 0.7, "name": "b" }, { "cost": 30, "gain": 1, "name": "c" }]
                }
                """);
    }

    [GlobalCleanup]
    public void CleanUp() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// Returning the count hands the result to BenchmarkDotNet, so that the work can't be optimised
    /// away.
    /// </summary>
    [Benchmark]
    public int LoadThousandAssets() => new Resources(new ContentFolder(folder)).LoadAll<BenchmarkCard>().Count;
}

public enum CardKind { Common, Rare }

/// <summary>
/// The keys in the JSON of SetUp spell these field names exactly, so rename both together.
/// </summary>
public sealed class BenchmarkCard : Asset
{
    [Authored] readonly string _id = "";
    [Authored] readonly string _title = "";
    public int price;
    public float weight;
    public CardKind kind;
    public Color tint;
    public BenchmarkCard? next;
    public List<BenchmarkCard> friends = [];
    public Curve growth = new();
    public List<Level> levels = [];

    public string Name => _id + _title;

    public sealed class Level
    {
        public int cost;
        public float gain;
        public string name = "";
    }
}
