namespace Vell.Framework.Presentation;

/// <summary>A state of the animator beside it never shows its beginning.</summary>
public sealed class SkipToMinimumTimeInState : Component
{
    [Authored] public string State = "";
    [Authored] public int Layer;

    /// <summary>In passes of the state: 1 is its end.</summary>
    [Authored] public float MinimumTimeInState = 1;

    Animator animator = null!;

    protected override void Created()
    {
        animator = Object.Get<Animator>()!;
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
        animator.Evaluate(0);
    }
}
