namespace Vell.Engine;

/// <summary>All routines of a world, in the order in which they began to wait.</summary>
sealed class RoutineRunner(World world)
{
    List<Routine> waiting = [], kept = [];
    readonly List<Routine> begun = [];
    List<Routine> fixedStep = [], fixedRun = [], endOfFrame = [], endRun = [];

    public void Start(Routine routine)
    {
        var owner = routine.Owner;
        if (!owner.Object.IsActiveInHierarchy || owner.IsDestroyed)
        {
            world.Log.Error($"A routine can't start on {owner}: the object is not active", owner);
            routine.Stop();
            return;
        }
        owner.Object.AddRoutine(routine);
        Continue(routine);
    }

    /// <summary>Steps the routine and files it under what it waits for.</summary>
    public void Continue(Routine routine)
    {
        if (!routine.IsRunning || routine.Owner.IsDestroyed) return;
        routine.Step(world);
        if (!routine.IsRunning) return;
        switch (routine.Kind)
        {
            case Routine.WaitKind.Routine: break;
            case Routine.WaitKind.FixedStep: fixedStep.Add(routine); break;
            case Routine.WaitKind.EndOfFrame: endOfFrame.Add(routine); break;
            default: begun.Add(routine); break;
        }
    }

    public void RunFrame()
    {
        // What began to wait since the last frame stands behind those that wait longer.
        waiting.AddRange(begun);
        begun.Clear();
        for (int i = 0; i < waiting.Count; i++)
        {
            var routine = waiting[i];
            if (!routine.IsRunning || routine.Owner.IsDestroyed) continue;
            if (IsWaitOver(routine)) Continue(routine);
            else kept.Add(routine);
        }
        waiting.Clear();
        (waiting, kept) = (kept, waiting);
    }

    public void RunFixedStep() => Run(ref fixedStep, ref fixedRun);
    public void RunEndOfFrame() => Run(ref endOfFrame, ref endRun);

    void Run(ref List<Routine> due, ref List<Routine> run)
    {
        if (due.Count == 0) return;
        (due, run) = (run, due);
        var now = run;
        for (int i = 0; i < now.Count; i++) Continue(now[i]);
        now.Clear();
    }

    bool IsWaitOver(Routine routine)
    {
        switch (routine.Kind)
        {
            case Routine.WaitKind.NextFrame: return world.Time.FrameCount > routine.WaitsSince;
            case Routine.WaitKind.GameTime: return world.Time.ExactNow >= routine.ResumeAt;
            case Routine.WaitKind.RealTime: return world.Time.ExactUnscaledNow >= routine.ResumeAt;
            case Routine.WaitKind.Object:
                try
                {
                    return !routine.Wait!.KeepWaiting;
                }
                catch (Exception exception)
                {
                    world.Log.Exception(exception, routine.Owner);
                    routine.Stop();
                    return false;
                }
            default: return true;
        }
    }
}
