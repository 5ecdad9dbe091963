namespace Vell.Game.Menu;

/// <summary>A figure whose animations are the states of the animator on the same object.</summary>
public sealed class AnimatorProp : Component, IAnimatableProp
{
    /// <summary>An animation that all of these figures have.</summary>
    public const string Rejoices = "Rejoices";

    public void PlayAnimation(string sequenceId) => Get<Animator>()!.Play(sequenceId);
}
