using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.Presentation;

/// <summary>A lens with a vector. Its changes aren't reported, so it has to be read every frame.</summary>
public sealed class Vector3Lens : IMutableDestructibleLens<Vector3>
{
    readonly Deferred finished = new();

    public Vector3 Data { get; set; }
    public bool IsFinished => !finished.IsPending();

    public void SetData(Vector3 data) => Data = data;

    public void Finish()
    {
        if (finished.IsPending()) finished.Resolve();
    }

    /// <summary>The same as <see cref="Finish"/>, for using blocks.</summary>
    public void Dispose() => finished.Dispose();

    public void Always(Action callback) => finished.Always(callback);
}

public sealed class Vector3LensManager() : LensManager<Vector3Lens, Vector3>(Vector3.Zero);

public static class Vector3LensUtilities
{
    public static Vector3 SumLensValues(this ILensManagerWithDataType<Vector3> manager)
    {
        var lenses = manager.Lenses;
        var sum = Vector3.Zero;
        for (int i = lenses.Count - 1; i >= 0; i--) sum += lenses[i].Data;
        return sum;
    }
}
