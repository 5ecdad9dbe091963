namespace Vell.Framework.Presentation;

/// <summary>Has the animator that it is bound to show its states in step with the timeline. A clip holds the name of a state.</summary>
public sealed class AnimationTrack(string name) : TimelineTrack(name)
{
    protected override void Mix(TimelineDirector director, object? bound, ReadOnlySpan<TimelineInput> inputs)
    {
        if (bound is not Animator animator || !animator.IsAlive()) return;
        foreach (var input in inputs)
        {
            if (input.Weight <= 0) continue;
            animator.Play((string)input.Clip.Data!, normalizedTime: (float)(input.LocalTime / input.Duration));
            animator.Evaluate(0);
        }
    }
}
