using Kestra.Vantrel.Util;

namespace Vell.Engine.Internal;

/// <summary>A copy of a list for iterating while callbacks change the original. It comes from a pool: dispose of it after the loop.</summary>
readonly struct Snapshot<T> : IDisposable
{
    readonly List<T> items;

    Snapshot(List<T> items) => this.items = items;

    public static Snapshot<T> Of(List<T> source)
    {
        var copy = VantrelListPool<T>.Claim();
        copy.AddRange(source);
        return new(copy);
    }

    public List<T> Items => items;

    public void Dispose() => VantrelListPool<T>.Release(items);
}
