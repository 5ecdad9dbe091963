namespace Vell.Framework.Presentation;

/// <summary>Plays states of the bound animator in sync with the timeline. Each clip contains the name of a state.</summary>
public sealed class AnimationTrack(string name) : TimelineTrack(name)
{
    protected override void Mix(TimelineDirector director, object? bound, ReadOnlySpan<TimelineInput> inputs)
    {
        if (bound is not Animator animator || !animator.IsAlive()) return;
        foreach (var input in inputs)
        {
            if (input.Weight <= 0) continue;
            animator.Play((string)input.Clip.Data!, normalizedTime: (float)(input.LocalTime / input.Duration));
            animator.Evaluate(seconds: 0);
        }
    }
}
