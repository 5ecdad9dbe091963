namespace Vell.Game.Battle;

/// <summary>The full-screen effects that play when a side enters.</summary>
public sealed class VellIntroEffects : VantrelInitializableBehaviour
{
    /// <summary>The scale per degree of the camera's field of view, so that the effects always fill the screen.</summary>
    const float ScalePerDegree = 5;

    static readonly string inTrigger = "In", outTrigger = "Out";

    [Authored] internal SceneObject leftIntroEffect = null!;
    [Authored] internal SceneObject rightIntroEffect = null!;
    [Authored] internal Camera parentCamera = null!;
    Transform effectParent = null!;

    public void StartLeftIntro() => Show(leftIntroEffect);
    public void EndLeftIntro() => Trigger(leftIntroEffect, outTrigger);
    public void StartRightIntro() => Show(rightIntroEffect);
    public void EndRightIntro() => Trigger(rightIntroEffect, outTrigger);

    protected override void Initialized()
    {
        effectParent = Transform;
        leftIntroEffect.SetActive(false);
        rightIntroEffect.SetActive(false);
    }

    protected override void Frame()
    {
        float scale = ScalePerDegree * parentCamera.FieldOfView;
        effectParent.LocalScale = new(scale, scale, effectParent.LocalScale.Z);
    }

    void Show(SceneObject effect)
    {
        Initialize();
        effect.SetActive(true);
        Trigger(effect, inTrigger);
    }

    static void Trigger(SceneObject effect, string trigger) => effect.Get<Animator>()?.SetTrigger(trigger);
}
