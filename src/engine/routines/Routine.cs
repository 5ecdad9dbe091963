using System.Collections;

namespace Vell.Engine;

/// <summary>
/// A method spread over frames. Its first step runs inside the call that starts it, so it may be finished before its handle is
/// returned. It belongs to the component it was started on: when that is destroyed or its object deactivated, it stops for good.
/// It may yield null (next frame), <see cref="WaitSeconds"/>, <see cref="WaitRealSeconds"/>, <see cref="WaitForEndOfFrame"/>,
/// <see cref="WaitForFixedStep"/>, an <see cref="IWait"/>, another routine, or an enumerator to run inside this one. A wait that
/// is already over costs no frame.
/// </summary>
public sealed class Routine
{
    IEnumerator? steps;
    Stack<IEnumerator>? outer;
    List<Routine>? waiters;

    internal double ResumeAt;

    /// <summary>The frame in which the wait for the next one began.</summary>
    internal int WaitsSince;
    internal IWait? Wait;
    internal WaitKind Kind;
    internal bool IsStepping;

    internal Routine(Component owner, IEnumerator steps)
    {
        Owner = owner;
        this.steps = steps;
    }

    internal enum WaitKind : byte { NextFrame, GameTime, RealTime, Object, EndOfFrame, FixedStep, Routine }

    public Component Owner { get; }

    /// <summary>Ran to its end. False for a routine that was stopped.</summary>
    public bool IsDone { get; private set; }
    public bool IsStopped { get; private set; }
    public bool IsRunning => !IsDone && !IsStopped;

    /// <summary>It takes no further step; who waits for it waits for ever.</summary>
    public void Stop()
    {
        if (!IsRunning) return;
        IsStopped = true;
        Owner.Object.RemoveRoutine(this);
        if (!IsStepping) DisposeSteps();
    }

    /// <summary>Runs up to the next real wait.</summary>
    internal void Step(World world)
    {
        IsStepping = true;
        try
        {
            while (IsRunning)
            {
                if (!steps!.MoveNext())
                {
                    (steps as IDisposable)?.Dispose();
                    if (outer is not { Count: > 0 })
                    {
                        steps = null;
                        Finish();
                        break;
                    }
                    steps = outer.Pop();
                    continue;
                }
                if (!IsRunning || !TryContinue(steps.Current, world)) break;
            }
        }
        catch (Exception exception)
        {
            world.Log.Exception(exception, Owner);
            Stop();
        }
        IsStepping = false;
        if (IsStopped) DisposeSteps();
        if (!IsDone || waiters == null) return;
        // Who waited for this routine goes on in the same frame.
        foreach (var waiter in waiters) world.Routines.Continue(waiter);
        waiters = null;
    }

    /// <summary>Whether what was yielded lets the routine go on at once.</summary>
    bool TryContinue(object? yielded, World world)
    {
        switch (yielded)
        {
            case null:
                (Kind, WaitsSince) = (WaitKind.NextFrame, world.Time.FrameCount);
                return false;
            case WaitSeconds { Seconds: var seconds }:
                (Kind, ResumeAt) = (WaitKind.GameTime, world.Time.ExactNow + seconds);
                return seconds <= 0;
            case WaitRealSeconds { Seconds: var seconds }:
                (Kind, ResumeAt) = (WaitKind.RealTime, world.Time.ExactUnscaledNow + seconds);
                return seconds <= 0;
            case IWait wait:
                (Kind, Wait) = (WaitKind.Object, wait);
                return !wait.KeepWaiting;
            case Routine other:
                if (other.IsDone) return true;
                (other.waiters ??= []).Add(this);
                Kind = WaitKind.Routine;
                return false;
            case IEnumerator inner:
                (outer ??= new()).Push(steps!);
                steps = inner;
                return true;
            case WaitForEndOfFrame:
                Kind = WaitKind.EndOfFrame;
                return false;
            case WaitForFixedStep:
                Kind = WaitKind.FixedStep;
                return false;
            default:
                throw new InvalidOperationException($"A routine can't wait for a {yielded.GetType()}");
        }
    }

    void Finish()
    {
        IsDone = true;
        Owner.Object.RemoveRoutine(this);
    }

    /// <summary>Leaves the open "using" and "finally" blocks, from the inside out; one that fails keeps none of the others.</summary>
    void DisposeSteps()
    {
        while (steps != null)
        {
            var left = steps;
            steps = outer is { Count: > 0 } ? outer.Pop() : null;
            try
            {
                (left as IDisposable)?.Dispose();
            }
            catch (Exception exception)
            {
                Owner.World.Log.Exception(exception, Owner);
            }
        }
    }
}
