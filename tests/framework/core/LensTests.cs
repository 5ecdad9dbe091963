/*
 * Tests lenses, which are handles that a manager creates and lists until they are finished.
 * Creating or finishing one raises the manager's OnLensesChanged, unless an open batch holds the
 * report back. Lenses also behave like promises: Always callbacks run on finishing, or at once if
 * that has already happened. Managers of lenses with data can combine the values of their open
 * lenses.
 */
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Framework.Tests.Core;

public class LensTests
{
    readonly List<string> log = [];

    [Fact]
    public void A_finished_lens_is_removed_from_its_manager_before_its_own_callback_runs()
    {
        var manager = new LensManager<BooleanLens>();
        var lens = manager.CreateLens();
        var other = manager.CreateLens();
        manager.OnLensesChanged += () => log.Add($"changed: {manager.Lenses.Count} left, finished {lens.IsFinished}");
        lens.Always(() => log.Add("holder"));

        lens.Finish();
        lens.Finish();

        // The second Finish had no effect. The manager's handler already sees the lens as finished
        // and its list without it, and only then is the holder called.
        Assert.Equal(["changed: 1 left, finished True", "holder"], log);
        Assert.Equal([other], manager.TypedLenses);
        lens.Always(() => log.Add("at once"));
        Assert.Equal("at once", log[^1]);
    }

    [Fact]
    public void Lens_changes_within_a_batch_are_reported_once_at_its_end()
    {
        var manager = new BooleanLensManager();
        int reportCount = 0;
        manager.OnLensesChanged += () => reportCount++;

        // A batch without changes ends without a report.
        manager.BatchUpdates().Dispose();
        Assert.Equal(0, reportCount);

        var outer = manager.BatchUpdates();
        // Creating and finishing are two changes, and the inner batch ends here, but the outer one
        // still holds the report back.
        using (manager.BatchUpdates()) manager.CreateLens().Finish();
        Assert.Equal(0, reportCount);
        outer.Dispose();
        // Disposing a batch again must not report anything.
        outer.Dispose();
        Assert.Equal(1, reportCount);

        manager.CreateLens();
        Assert.Equal(2, reportCount);
    }

    [Fact]
    public void A_mutable_lens_reports_real_changes_and_every_finish_but_not_a_disposal()
    {
        var lens = new LensManager<MutableLens<string?>, string?>(defaultValue: "default").CreateLens();
        Assert.Equal("default", lens.Data);
        lens.UpdateDelegate = (old, changed) => log.Add($"{old ?? "null"} -> {changed.Data ?? "null"}");
        lens.FinishDelegate = _ => log.Add("finish");
        lens.Always(() => log.Add("always"));

        lens.SetData("default");
        lens.SetData(null);
        lens.SetData(null);
        lens.SetData("x");
        lens.Finish();
        lens.Dispose();
        lens.Finish();

        // Only changes to another value are logged, and null is a value like any other. The first
        // Finish runs the Always callback and then FinishDelegate. A further Finish calls only the
        // delegate again.
        Assert.Equal(["default -> null", "null -> x", "always", "finish", "finish"], log);
    }

    [Fact]
    public void Lens_values_combine_by_sum_product_and_maximum()
    {
        var manager = new LensManager<MutableLens<float>, float>(defaultValue: 1);
        // Without any lens.
        Assert.Equal((0, 1, float.NaN), (manager.SumLensValues(), manager.MultiplyLensValues(), manager.MaxLensValue()));

        manager.CreateLens().SetData(-4);
        manager.CreateLens().SetData(-3);

        // The manager's default of 1 isn't part of the results, or the sum would be -6. The
        // maximum of negative values stays negative instead of starting from 0.
        Assert.Equal((-7, 12, -3), (manager.SumLensValues(), manager.MultiplyLensValues(), manager.MaxLensValue()));
    }

    [Fact]
    public void LensesResolved_also_waits_for_lenses_created_in_the_meantime()
    {
        var manager = new BooleanLensManager();
        // With no open lens there is nothing to wait for, so the promise is resolved from the
        // start.
        Assert.True(manager.LensesResolved().IsResolved());
        BooleanLens? first = manager.CreateLens();
        var allResolved = manager.LensesResolved();
        var second = manager.CreateLens();

        // Finishes the lens and sets the variable to null.
        LensUtilities.FlushLens(ref first);
        Assert.True(first.IsNullOrFinished());
        // The first lens is finished, but the second one, created after the promise, keeps it
        // pending.
        Assert.True(allResolved.IsPending());
        second.Finish();
        Assert.True(allResolved.IsResolved());

        // A later lens must not settle the promise again, which would throw.
        manager.CreateLens().Finish();
    }
}
