using System.Collections;

namespace Vell.Engine;

/// <summary>
/// A coroutine: a method that is spread over several frames. Its first step runs inside the call that starts it, so it may have finished
/// before its handle is returned. It belongs to the component on which it was started: when that is destroyed or its object deactivated,
/// the coroutine stops for good.
/// It may yield null (next frame), <see cref="WaitSeconds"/>, <see cref="WaitRealSeconds"/>, <see cref="WaitForEndOfFrame"/>,
/// <see cref="WaitForFixedStep"/>, an <see cref="IWait"/>, another coroutine, or an enumerator to run inside this one. A wait that is
/// already over costs no frame.
/// </summary>
public sealed class Routine
{
    IEnumerator? steps;

    /// <summary>The enumerators that have yielded another one, which runs inside them. The innermost of all is <see cref="steps"/>.</summary>
    Stack<IEnumerator>? outerSteps;

    /// <summary>The coroutines that wait for this one.</summary>
    List<Routine>? waiters;

    /// <summary>When a wait for seconds is over, in game time or real time depending on <see cref="Kind"/>.</summary>
    internal double ResumeAt;

    /// <summary>The frame in which the coroutine began to wait for the next frame.</summary>
    internal int WaitingSinceFrame;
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

    /// <summary>Whether the coroutine ran to its end; false if it was stopped.</summary>
    public bool IsDone { get; private set; }
    public bool IsStopped { get; private set; }
    public bool IsRunning => !IsDone && !IsStopped;

    /// <summary>Stops the coroutine for good. Coroutines that wait for it never continue.</summary>
    public void Stop()
    {
        if (!IsRunning) return;
        IsStopped = true;
        Owner.Object.RemoveRoutine(this);
        if (!IsStepping) DisposeSteps();
    }

    /// <summary>Names the method whose steps run at the moment, and its component. The compiler calls the class of the steps "&lt;Method&gt;d__1".</summary>
    public override string ToString() => $"Coroutine {steps?.GetType().Name.TrimStart('<').Split('>')[0]} of {Owner.Description}";

    /// <summary>Runs the coroutine until it has to wait.</summary>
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
                    if (outerSteps is not { Count: > 0 })
                    {
                        steps = null;
                        Finish();
                        break;
                    }
                    steps = outerSteps.Pop();
                    continue;
                }
                if (!IsRunning || !TryContinue(steps.Current, world)) break;
            }
        }
        catch (Exception error)
        {
            world.Log.Exception(error, Owner);
            Stop();
        }
        IsStepping = false;
        if (IsStopped) DisposeSteps();
        if (!IsDone || waiters == null) return;
        // Coroutines that waited for this one continue in the same frame.
        foreach (var waiter in waiters) world.Routines.Continue(waiter);
        waiters = null;
    }

    /// <summary>Whether the coroutine can continue at once after yielding this value. If not, this stores what it waits for.</summary>
    bool TryContinue(object? yielded, World world)
    {
        switch (yielded)
        {
            case null:
                (Kind, WaitingSinceFrame) = (WaitKind.NextFrame, world.Time.FrameCount);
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
                (outerSteps ??= new()).Push(steps!);
                steps = inner;
                return true;
            case WaitForEndOfFrame:
                Kind = WaitKind.EndOfFrame;
                return false;
            case WaitForFixedStep:
                Kind = WaitKind.FixedStep;
                return false;
            default:
                throw new InvalidOperationException(
                    $"{this} can't yield {yielded.GetType().Readable()}. Yield null for the next frame, WaitSeconds, WaitUntil, another Routine, or promise.ToYieldInstruction()");
        }
    }

    void Finish()
    {
        IsDone = true;
        Owner.Object.RemoveRoutine(this);
    }

    /// <summary>
    /// Disposes of the open enumerators from the inside out, which runs their "using" and "finally" blocks. If one fails, the others still
    /// follow.
    /// </summary>
    void DisposeSteps()
    {
        while (steps != null)
        {
            var current = steps;
            steps = outerSteps is { Count: > 0 } ? outerSteps.Pop() : null;
            try
            {
                (current as IDisposable)?.Dispose();
            }
            catch (Exception error)
            {
                Owner.World.Log.Exception(error, Owner);
            }
        }
    }
}
