namespace Vell.Engine;

/// <summary>All coroutines of a world, in the order in which they began to wait.</summary>
sealed class RoutineRunner(World world)
{
    // Coroutines that are checked in each frame. The second list is empty between frames.
    List<Routine> waiting = [], stillWaiting = [];
    readonly List<Routine> newlyWaiting = [];

    // Coroutines that wait for the next fixed step or the end of the frame, each with the list of those that are running just then.
    List<Routine> fixedStep = [], runningFixedStep = [], endOfFrame = [], runningEndOfFrame = [];

    public void Start(Routine routine)
    {
        var owner = routine.Owner;
        world.CheckThread(owner);
        if (!owner.Object.IsActiveInHierarchy || owner.IsDestroyed)
        {
            string reason = owner.IsDestroyed ? "it is destroyed"
                : owner.Object.Scene is not { IsLoaded: true, IsBeingBuilt: false } ? "its object isn't in a loaded scene"
                : "its object or a parent is inactive";
            world.Log.Error($"{routine} can't start: {reason}", owner);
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
            default: newlyWaiting.Add(routine); break;
        }
    }

    public void RunFrame()
    {
        // Coroutines that began to wait since the last frame run after those that have waited longer.
        waiting.AddRange(newlyWaiting);
        newlyWaiting.Clear();
        for (int i = 0; i < waiting.Count; i++)
        {
            var routine = waiting[i];
            if (!routine.IsRunning || routine.Owner.IsDestroyed) continue;
            if (IsWaitOver(routine)) Continue(routine);
            else stillWaiting.Add(routine);
        }
        waiting.Clear();
        (waiting, stillWaiting) = (stillWaiting, waiting);
    }

    public void RunFixedStep() => Run(ref fixedStep, ref runningFixedStep);
    public void RunEndOfFrame() => Run(ref endOfFrame, ref runningEndOfFrame);

    void Run(ref List<Routine> due, ref List<Routine> running)
    {
        if (due.Count == 0) return;
        // Swaps the lists, because a coroutine that waits again must only run the next time.
        (due, running) = (running, due);
        var current = running;
        for (int i = 0; i < current.Count; i++) Continue(current[i]);
        current.Clear();
    }

    bool IsWaitOver(Routine routine)
    {
        switch (routine.Kind)
        {
            case Routine.WaitKind.NextFrame: return world.Time.FrameCount > routine.WaitingSinceFrame;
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
