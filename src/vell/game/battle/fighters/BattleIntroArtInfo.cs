namespace Vell.Game.Battle;

/// <summary>The animations and sounds of a human figure that turns into its aliens.</summary>
public sealed class BattleIntroArtInfo : Component
{
    [Authored] internal string intro = "";
    [Authored] internal AudioClip? introClip;
    [Authored] internal string idle = "";
    [Authored] internal string transformation = "";
    [Authored] internal AudioClip? transformationActivationClip;
    [Authored] internal AudioClip? transformationClip;
    [Authored] internal AudioClip? untransformationClip;
    [Authored] internal string win = "";
    [Authored] internal AudioClip? winClip;
    [Authored] internal string[] winIdle = [];
    [Authored] internal string lose = "";
    [Authored] internal AudioClip? loseClip;
    [Authored] internal string loseIdle = "";

    public string AnimationNameIntro => intro;
    public AudioClip? IntroClip => introClip;
    public string AnimationNameIdle => idle;
    public string AnimationNameTransformation => transformation;

    /// <summary>Played shortly after the transformation has begun.</summary>
    public AudioClip? TransformationActivationClip => transformationActivationClip;

    /// <summary>Not used.</summary>
    public AudioClip? TransformationClip => transformationClip;
    public AudioClip? UntransformationClip => untransformationClip;
    public string AnimationNameWin => win;
    public AudioClip? WinClip => winClip;

    /// <summary>One of these is chosen at random to follow the win animation.</summary>
    public IReadOnlyList<string> AnimationNameWinIdle => winIdle;
    public string AnimationNameLose => lose;
    public AudioClip? LoseClip => loseClip;
    public string AnimationNameLoseIdle => loseIdle;
}
