namespace Vell.Framework.Presentation;

/// <summary>Disables the bound animator, so that it doesn't move the same objects as the timeline. The animator's owner must enable it again.</summary>
public sealed class AnimatorActiveTrack(string name) : TimelineTrack(name)
{
    protected override void Mix(TimelineDirector director, object? bound, ReadOnlySpan<TimelineInput> inputs)
    {
        if (bound is Animator animator && animator.IsAlive()) animator.Enabled = false;
    }
}
