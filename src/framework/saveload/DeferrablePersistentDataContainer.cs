using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;
using Kestra.Vantrel.Util.Lenses;
using Vell.Framework.Data;

namespace Vell.Framework.SaveLoad;

/// <summary>Allows saving to be deferred until the returned lens is finished.</summary>
public interface IDeferredSave
{
    ILens RequestDeferredSave();
}

/// <summary>
/// The root of the save file: a data container that saves itself after every change. Changes inside nested containers aren't detected: they are
/// saved with the next change of the root, for example when the nested container is set again.
/// </summary>
public sealed class DeferrablePersistentDataContainer(
    string saveFilePath, IDataContainerByteBufferSerializer serializer, RedundantSaveFileManager saveManager)
    : DataContainerBase, IByteBufferSerializable, IDeferredSave, IByteBufferDeserializeValidator
{
    /// <summary>In bytes.</summary>
    const int kSaveBufferInitialSize = 256 * 1024;

    readonly MutableByteBuffer saveBuffer = new(kSaveBufferInitialSize);
    readonly BooleanLensManager lensManagerDeferredSave = new();
    MutableDataContainer backendDataContainer = new();

    public override int Count => backendDataContainer.Count;

    /// <summary>Loads the save file or a backup. The container starts empty if none can be read.</summary>
    public void Load()
    {
        if (saveManager.TryReadByteBuffer(saveFilePath, this) != FileLoadResult.Success) backendDataContainer = new();
    }

    public bool TryDeserializeAndValidate(IByteBuffer buffer)
    {
        if (!serializer.TryDeserialize(buffer, out var container)) return false;
        backendDataContainer = container;
        return true;
    }

    public ILens RequestDeferredSave()
    {
        var lens = lensManagerDeferredSave.CreateLens();
        lens.Always(TryFlushChanges);
        return lens;
    }

    /// <summary>Empties the container and deletes its files; they come back with the next change.</summary>
    public void ClearSave()
    {
        backendDataContainer.Clear();
        saveManager.EraseByteBuffer(saveFilePath);
    }

    /// <summary>Saves the whole container in the background, unless a lens defers it.</summary>
    public void TryFlushChanges()
    {
        if (lensManagerDeferredSave.AnyLensesExist()) return;

        long start = Stopwatch.GetTimestamp();
        saveBuffer.Clear();
        serializer.Serialize(backendDataContainer, saveBuffer);
        SaveTiming.Log("SerializeTime", start);

        start = Stopwatch.GetTimestamp();
        saveManager.WriteByteBuffer(saveFilePath, saveBuffer);
        SaveTiming.Log("WriteTime", start);
    }

    /// <summary>Waits until the last save is on the disk or has failed after one more attempt.</summary>
    public void CompleteSave() => RedundantSaveFileManager.CompleteWrites(saveFilePath);

    public void Serialize(IMutableByteBuffer buffer) => backendDataContainer.Serialize(buffer);

    public override bool TryGetDataValue(string key, [NotNullWhen(true)] out DataValue? value) =>
        backendDataContainer.TryGetDataValue(key, out value);

    public override IReadOnlyCollection<string> GetKeys() => backendDataContainer.GetKeys();

    public override void SetValue(string key, DataValue value)
    {
        backendDataContainer.SetValue(key, value);
        TryFlushChanges();
    }

    public override void RemoveValue(string key)
    {
        backendDataContainer.RemoveValue(key);
        TryFlushChanges();
    }

    public override void Clear()
    {
        backendDataContainer.Clear();
        TryFlushChanges();
    }
}
