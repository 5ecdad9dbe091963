namespace Vell.Game.Battle;

/// <summary>Three animations that follow each other, each at its own speed. Not used by the game.</summary>
public sealed class AnimationChain
{
    public string AnimationIn = "";
    public float speedAnimationIn = 1;
    public string AnimationMain = "";
    public float speedAnimationMain = 1;
    public string AnimationOut = "";
    public float speedAnimationOut = 1;
}
