using System.Diagnostics.CodeAnalysis;
using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.Util.Lenses;

/// <summary>Combines the values of a manager's active lenses, and finishes lenses.</summary>
public static class LensUtilities
{
    public static bool AnyLensesExist<T>(this ILensManagerWithDataType<T> manager) => manager.Lenses.Count > 0;

    public static bool AnyLensesExist<T>(this ILensManager<T> manager) => manager.TypedLenses.Count > 0;

    public static float SumLensValues(this ILensManagerWithDataType<float> manager)
    {
        var lenses = manager.Lenses;
        float sum = 0;
        for (int i = lenses.Count - 1; i >= 0; i--) sum += lenses[i].Data;
        return sum;
    }

    public static int SumLensValues<T>(this ILensManager<T> manager, Func<T, int> valueOf)
    {
        var lenses = manager.TypedLenses;
        int sum = 0;
        for (int i = lenses.Count - 1; i >= 0; i--) sum += valueOf(lenses[i]);
        return sum;
    }

    public static float SumLensValues<T>(this ILensManager<T> manager, Func<T, float> valueOf)
    {
        var lenses = manager.TypedLenses;
        float sum = 0;
        for (int i = lenses.Count - 1; i >= 0; i--) sum += valueOf(lenses[i]);
        return sum;
    }

    public static float MultiplyLensValues(this ILensManagerWithDataType<float> manager)
    {
        var lenses = manager.Lenses;
        float product = 1;
        for (int i = lenses.Count - 1; i >= 0; i--) product *= lenses[i].Data;
        return product;
    }

    /// <summary>Returns the largest value, or NaN if there is no lens.</summary>
    public static float MaxLensValue(this ILensManagerWithDataType<float> manager)
    {
        var lenses = manager.Lenses;
        if (lenses.Count == 0) return float.NaN;
        float max = float.MinValue;
        for (int i = lenses.Count - 1; i >= 0; i--)
        {
            if (lenses[i].Data > max) max = lenses[i].Data;
        }
        return max;
    }

    /// <summary>Returns the lens with the highest priority, or the oldest of several equal ones. Null if there is none.</summary>
    public static T? Winner<T>(this ILensManager<T> manager, Func<T, double> priority) where T : class
    {
        var lenses = manager.TypedLenses;
        var winner = lenses.Count > 0 ? lenses[0] : null;
        for (int i = 1; i < lenses.Count; i++)
            if (priority(lenses[i]) > priority(winner!)) winner = lenses[i];
        return winner;
    }

    /// <summary>Resolves once the manager has no lens left, including those that are created in the meantime.</summary>
    public static IPromise LensesResolved<T>(this LensManager<T> manager) where T : IDestructibleLens, new()
    {
        var lensManagerEmptyDeferred = new Deferred();
        if (!manager.AnyLensesExist()) return lensManagerEmptyDeferred.Resolve();

        manager.OnLensesChanged += ResolveWhenEmpty;
        return lensManagerEmptyDeferred.Always(() => manager.OnLensesChanged -= ResolveWhenEmpty);

        void ResolveWhenEmpty()
        {
            if (!manager.AnyLensesExist() && lensManagerEmptyDeferred.IsPending()) lensManagerEmptyDeferred.Resolve();
        }
    }

    public static bool IsNullOrFinished([NotNullWhen(false)] this ILens? lens) => lens == null || lens.IsFinished;

    /// <summary>Finishes the lens that the variable holds, if any, and clears the variable.</summary>
    public static void FlushLens<T>(ref T? lens) where T : class, ILens
    {
        if (lens == null) return;
        lens.Finish();
        lens = null;
    }

    /// <summary>Finishes all lenses, the last one first, and clears the list.</summary>
    public static void FlushLenses<T>(this IList<T> collection) where T : ILens
    {
        for (int i = collection.Count - 1; i >= 0; i--) collection[i].Finish();
        collection.Clear();
    }

    /// <summary>Returns a lens that finishes all given ones when it is finished.</summary>
    public static Lens JoinLenses(this IList<Lens> lenses)
    {
        var joinedLens = new Lens();
        joinedLens.Always(lenses.FlushLenses);
        return joinedLens;
    }
}
