namespace Kestra.Vantrel.Util.Lenses;

/// <summary>
/// Creates lenses of one type and keeps the active ones. A finished lens is removed before any callback runs that its owner registered on it.
/// </summary>
public class LensManager<T> : ILensManager, ILensManager<T>, ILensFactory<T> where T : IDestructibleLens, new()
{
    readonly DisposableActionUtility batchUtility;

    // Both lists contain the same lenses.
    readonly List<ILens> lensList = [];
    readonly List<T> specificLensList = [];

    public LensManager() => batchUtility = new(ReportLensesChanged);

    /// <summary>Raised when a lens is created or finished, but not when the data of a lens changes.</summary>
    public event Action? OnLensesChanged;

    public IReadOnlyList<ILens> Lenses => lensList;
    public IReadOnlyList<T> TypedLenses => specificLensList;

    public T CreateLens()
    {
        var lens = new T();
        lensList.Add(lens);
        specificLensList.Add(lens);
        lens.Always(() => Remove(lens));
        batchUtility.SetDirty();
        return lens;
    }

    /// <summary>Holds back change events until the last open batch is disposed, and then raises a single one.</summary>
    public IDisposable BatchUpdates() => batchUtility.CreateDisposable();

    public void ReportLensesChanged() => OnLensesChanged?.Invoke();

    void Remove(T lens)
    {
        int index = lensList.IndexOf(lens);
        lensList.RemoveAt(index);
        specificLensList.RemoveAt(index);
        batchUtility.SetDirty();
    }
}

/// <summary>Creates lenses that carry a value, at first the default one, and keeps the active ones.</summary>
public class LensManager<TLens, TData>(TData defaultValue) : ILensManagerWithDataType<TData>, ILensFactory<TLens>
    where TLens : IMutableDestructibleLens<TData>, new()
{
    readonly List<ILens<TData>> lensList = [];

    public TData Default { get; } = defaultValue;
    public IReadOnlyList<ILens<TData>> Lenses => lensList;

    public TLens CreateLens()
    {
        var lens = new TLens();
        lens.SetData(Default);
        lensList.Add(lens);
        lens.Always(() => lensList.Remove(lens));
        return lens;
    }
}
