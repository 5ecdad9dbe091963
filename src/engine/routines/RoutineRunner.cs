namespace Vell.Engine;

/// <summary>All coroutines of a world, in the order in which they began to wait.</summary>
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

    /// <summary>Steps the coroutine and adds it to the list for what it waits for next.</summary>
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
        // Coroutines that began to wait since the last frame run after those that have waited longer.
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

    void Run(ref List<Routine> due, ref List<Routine> running)
    {
        if (due.Count == 0) return;
        (due, running) = (running, due);
        var current = running;
        for (int i = 0; i < current.Count; i++) Continue(current[i]);
        current.Clear();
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
                catch (Exception error)
                {
                    world.Log.Exception(error, routine.Owner);
                    routine.Stop();
                    return false;
                }
            default: return true;
        }
    }
}
