using BenchmarkDotNet.Attributes;
using Vell.Framework.Data;
using Vell.Framework.SaveLoad;
using Vell.Game.Services;

namespace Vell.Benchmarks;

/// <summary>
/// Goals: writing 10,000 values takes less than 10 ms, and so does reading them. A change to a profile of 200 kB blocks the frame for less than
/// 5 ms; the rest of the save runs in the background.
/// </summary>
[MemoryDiagnoser]
public class SaveBenchmarks
{
    /// <summary>The name that <see cref="VellSaveStackConfigMapper"/> gives to the profile's file.</summary>
    const string ProfileFile = "save.dat";

    readonly DataContainerCustomByteBufferSerializer serializer = new();
    readonly MutableDataContainer values = new();
    readonly MutableByteBuffer buffer = new(initialCapacity: 256 * 1024);
    readonly MutableByteBuffer written = new(initialCapacity: 256 * 1024);
    string folder = "", json = "";
    DeferrablePersistentDataContainer profile = null!;
    int changeCount;

    [GlobalSetup]
    public void Setup()
    {
        for (int i = 0; i < 10_000; i++)
        {
            if (i % 2 == 0) values.SetValue($"value_{i}", i);
            else values.SetValue($"value_{i}", $"text {i}");
        }
        serializer.Serialize(values, written);
        json = values.ToJSON()!;

        folder = Directory.CreateTempSubdirectory("vell-benchmark-").FullName;
        var config = new VellSaveStackConfigMapper(folder);
        profile = new(config.SaveFilePath, serializer, new(new SaveStoreByteBufferReaderWriter(config), config));
        // Saves once at the end instead of after each alien.
        using (profile.RequestDeferredSave())
        {
            for (int i = 0; i < 200; i++)
            {
                var alien = new MutableDataContainer();
                for (int j = 0; j < 20; j++) alien.SetValue($"property {j}", (long)j);
                profile.SetValue($"alien {i}", alien);
            }
        }
    }

    [GlobalCleanup]
    public void Cleanup()
    {
        RedundantSaveFileManager.CompleteWrites(Path.Combine(folder, ProfileFile));
        Directory.Delete(folder, recursive: true);
    }

    [Benchmark]
    public void Write()
    {
        buffer.Clear();
        serializer.Serialize(values, buffer);
    }

    [Benchmark]
    public bool Read() => serializer.TryDeserialize(written, out _);

    [Benchmark]
    public string? WriteJson() => values.ToJSON();

    [Benchmark]
    public object? ReadJson() => MutableDataContainer.JSONToMutableDataContainer(json);

    /// <summary>The part of a change to the profile that blocks the frame.</summary>
    [Benchmark]
    public void ChangeProfile() => profile.SetValue("change", ++changeCount);

    /// <summary>A change to the profile, including the writing to disk.</summary>
    [Benchmark]
    public void SaveToDisk()
    {
        ChangeProfile();
        RedundantSaveFileManager.CompleteWrites(Path.Combine(folder, ProfileFile));
    }
}
