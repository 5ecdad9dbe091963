namespace Vell.Game.Menu;

/// <summary>A figure whose animations are the states of the animator beside it.</summary>
public sealed class AnimatorProp : Component, IAnimatableProp
{
    /// <summary>What all of them can do.</summary>
    public const string Rejoices = "Rejoices";

    public void PlayAnimation(string sequenceId) => Get<Animator>()!.Play(sequenceId);
}
