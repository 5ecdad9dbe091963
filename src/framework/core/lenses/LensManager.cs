namespace Kestra.Vantrel.Util.Lenses;

/// <summary>
/// Keeps the live lenses of one kind. A lens is out of the lists before any callback runs that its holder registered on it.
/// </summary>
public class LensManager<T> : ILensManager, ILensManager<T>, ILensFactory<T> where T : IDestructibleLens, new()
{
    readonly DisposableActionUtility batchUtility;
    readonly List<ILens> lensList = [];
    readonly List<T> specificLensList = [];

    public LensManager() => batchUtility = new(ReportLensesChanged);

    /// <summary>A lens was created or finished; changes of what the lenses carry are not reported.</summary>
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

    /// <summary>Until the last open batch is disposed of, changes are held back; then they are reported as one.</summary>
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

/// <summary>Keeps live lenses that each carry a value and start with the default one.</summary>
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
