using BenchmarkDotNet.Attributes;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Benchmarks.Framework;

/// <summary>Measures operations that run many times per frame. Goal: each takes less than 200 ns and allocates only the objects that it creates.</summary>
[MemoryDiagnoser]
public class CoreBenchmarks
{
    readonly LensManager<BooleanLens> manager = new();
    readonly DiscernibleStruct<int> discernible = new();
    readonly Action callback;
    int callCount;

    public CoreBenchmarks()
    {
        callback = () => callCount++;
        discernible.OnValueChanged += callback;
        discernible.OnObservableChanged += (_, _) => callCount++;
    }

    // Done returns the Deferred as an IPromise, which can't be resolved.
    [Benchmark]
    public IPromise Resolve_a_promise_with_three_callbacks() =>
        new Deferred().Done(callback).Always(callback).Done(callback) is Deferred promise ? promise.Resolve() : null!;

    [Benchmark]
    public void Create_and_finish_a_lens() => manager.CreateLens().Finish();

    [Benchmark]
    public void Update_a_discernible_with_two_listeners() => discernible.UpdateValue(discernible.Current + 1);
}
