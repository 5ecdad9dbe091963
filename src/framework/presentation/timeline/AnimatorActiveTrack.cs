namespace Vell.Framework.Presentation;

/// <summary>Switches the animator that it is bound to off, so that both don't move the same things. Whoever owns it switches it on again.</summary>
public sealed class AnimatorActiveTrack(string name) : TimelineTrack(name)
{
    protected override void Mix(TimelineDirector director, object? bound, ReadOnlySpan<TimelineInput> inputs)
    {
        if (bound is Animator animator && animator.IsAlive()) animator.Enabled = false;
    }
}
