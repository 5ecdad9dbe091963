namespace Vell.Framework.Presentation;

/// <summary>Skips the beginning of a state of the animator on the same object.</summary>
public sealed class SkipToMinimumTimeInState : Component
{
    [Authored] public string State = "";
    [Authored] public int Layer;

    /// <summary>In normalised time: 1 is the end of the state.</summary>
    [Authored] public float MinimumTimeInState = 1;

    Animator animator = null!;

    protected override void Created()
    {
        animator = Object.Get<Animator>()!;
        // The check in each frame would be too late: the beginning of the state would be visible for a moment.
        animator.OnStateEntered += (layer, _) =>
        {
            if (layer == Layer && IsActiveAndEnabled) Skip();
        };
    }

    protected override void Frame() => Skip();

    void Skip()
    {
        if (!animator.IsInState(State, Layer) || animator.NormalizedTime(Layer) >= MinimumTimeInState) return;
        animator.Play(State, Layer, MinimumTimeInState);
        animator.Evaluate(seconds: 0);
    }
}
