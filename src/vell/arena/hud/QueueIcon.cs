using System.Collections;
using Kestra.Vantrel.Util;

namespace Vell.Arena;

/// <summary>
/// An icon that belongs to a slot in a row, but moves freely above it:
/// it grows in the slot, glides along when the row closes up, and shrinks when it leaves.
/// </summary>
public abstract class QueueIcon : Component
{
    // Parameters and states of the animator.
    internal const string IsActive = "Active", IsRight = "Right", HiddenState = "AbilityQueueVisualOut", ShownState = "AbilityQueueVisualIdle";

    /// <summary>The distance at which the icon has reached its slot.</summary>
    const float Tolerance = .01f;

    /// <summary>In seconds.</summary>
    const float GlideTime = .05f;

    [Authored] public Animator animator = null!;
    [Authored] public Image image = null!;

    Routine? activeAnimation, motionAnimation;
    Transform slot = null!;

    float Distance => Vector3.Distance(Transform.Position, slot.Position);

    public void SetSide(bool isRightSide) => animator.SetBool(IsRight, isRightSide);

    /// <param name="slot">The icon's place in the row.</param>
    public void AnimateIn(Transform slot)
    {
        this.slot = slot;
        StartRoutine(ref activeAnimation, Enter());
    }

    public void UpdatePosition()
    {
        if (motionAnimation is not { IsRunning: true }) StartRoutine(ref motionAnimation, Glide());
    }

    public void AnimateOutAndReturnToPool()
    {
        StopRoutine(motionAnimation);
        StartRoutine(ref activeAnimation, Leave());
    }

    /// <summary>Called just before the icon becomes visible.</summary>
    protected abstract void Appear();

    IEnumerator Enter()
    {
        animator.Play(HiddenState);
        yield return null;
        Appear();
        animator.SetBool(IsActive, true);
        Transform.Position = slot.Position;
        while (animator.IsInTransition() || !animator.IsInState(ShownState))
        {
            if (Distance > Tolerance) UpdatePosition();
            yield return null;
        }
    }

    IEnumerator Glide()
    {
        yield return null;
        for (var velocity = Vector3.Zero; Distance > Tolerance;)
        {
            Transform.Position = SpringDamping.SmoothVector3(Transform.Position, slot.Position, ref velocity, GlideTime, SpringDamping.NoSpeedLimit, World.Time.Delta);
            yield return null;
        }
        Transform.Position = slot.Position;
    }

    IEnumerator Leave()
    {
        animator.SetBool(IsActive, false);
        do yield return null;
        while (animator.IsInTransition() || !animator.IsInState(HiddenState));
        Object.Get<VantrelPoolable>()!.Release();
    }
}
