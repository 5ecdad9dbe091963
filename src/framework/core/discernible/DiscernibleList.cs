using System.Diagnostics.CodeAnalysis;

namespace Kestra.Vantrel.Util;

/// <summary>
/// An observable list whose contents are replaced in one step. All readers share the same list object; only the previous value in a change
/// event is a copy.
/// </summary>
public sealed class DiscernibleList<T> : DiscernibleHolder<IReadOnlyList<T>> where T : class
{
    readonly List<T> writable;

    public DiscernibleList(IEnumerable<T>? initialValue = null) : this(initialValue == null ? [] : [.. initialValue], 0) { }

    // The unused parameter distinguishes this constructor from the public one.
    DiscernibleList(List<T> elements, int _) : base(elements) => writable = elements;

    public new IReadOnlyList<T> Current => writable;

    /// <summary>Replaces the contents. Null clears the list. A sequence that differs from the contents is enumerated twice.</summary>
    public void UpdateElements(IEnumerable<T>? newElements)
    {
        if (newElements == null ? writable.Count == 0 : writable.SequenceEqual(newElements)) return;

        IReadOnlyList<T>? previous = HasObservers ? writable.ToArray() : null;
        writable.Clear();
        if (newElements != null)
        {
            foreach (var element in newElements) writable.Add(element);
        }
        RaiseChanged(previous, hadPrevious: true);
    }

    public void UpdateElements(T[]? newElements) => UpdateElements((IEnumerable<T>?)newElements);

    public override bool TryGetCurrentValue([NotNullWhen(true)] out IReadOnlyList<T>? value)
    {
        value = writable;
        return true;
    }
}
