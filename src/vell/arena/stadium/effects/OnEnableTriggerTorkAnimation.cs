namespace Vell.Arena;

/// <summary>Makes the model in a container play one of its own animations, each time this component is enabled.</summary>
public sealed class OnEnableTriggerTorkAnimation : Component
{
    [Authored] public TorkContainerBase? TorkContainer;
    [Authored] public string SequenceId = "";

    protected override void Activated() => TorkContainer?.CurrentRig.Current?.PlayAnimation(SequenceId);
}
