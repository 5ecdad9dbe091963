/*
 * Registers each authored template under a string id that names its category, so that views are
 * looked up by type and id together. Camera shots, including those between matching views, are
 * bound as TorkSingleShotView, the views of preparing teams as TorkMatchingView, and the two
 * covering effects as TransitionShot.
 */
namespace Vell.Arena;

/// <summary>The catalogue of all views that a stadium can show.</summary>
public sealed class TorkStadiumShotInstaller : InstallerAsset
{
    [Authored] public List<SceneObject> RingOutFinishViews = [], BurstFinishViews = [], StaminaLossFinishViews = [], MutualStaminaLossFinishViews = [];
    [Authored] public List<SceneObject> LaunchViews = [], CustomViews = [], AttackViews = [], StaminaDrainViews = [];
    [Authored] public List<SceneObject> DoubleAttackMatchingViews = [], DoubleDefenceMatchingViews = [], AttackDefenceMatchingViews = [];
    [Authored] public List<SceneObject> DoubleAttackTransitionViews = [], DoubleDefenceTransitionViews = [], AttackDefenceTransitionViews = [];
    /// <summary>
    /// Both are bound unconditionally, so each needs a template, whereas a list may stay empty.
    /// </summary>
    [Authored] public SceneObject BoutEndTransition = null!, TransitionWipeFast = null!;

    public override void InstallBindings()
    {
        BindViews<TorkSingleShotView>("RingOutFinishViews", RingOutFinishViews);
        BindViews<TorkSingleShotView>("BurstFinishViews", BurstFinishViews);
        BindViews<TorkSingleShotView>("StaminaLossFinishViews", StaminaLossFinishViews);
        BindViews<TorkSingleShotView>("MutualStaminaLossFinishViews", MutualStaminaLossFinishViews);
        BindViews<TorkSingleShotView>("AttackViews", AttackViews);
        BindViews<TorkSingleShotView>("StaminaDrainViews", StaminaDrainViews);
        BindViews<TorkSingleShotView>("LaunchViews", LaunchViews);
        BindViews<TorkSingleShotView>("CustomViews", CustomViews);
        // The ids of the three matching lists differ from their field names:
        // DoubleAttackMatchingViews is bound as DoubleAttackViews. Renaming a field doesn't change
        // an id, and a lookup has to use the id.
        BindViews<TorkMatchingView>("DoubleAttackViews", DoubleAttackMatchingViews);
        BindViews<TorkMatchingView>("DoubleDefenceViews", DoubleDefenceMatchingViews);
        BindViews<TorkMatchingView>("AttackDefenceViews", AttackDefenceMatchingViews);
        BindViews<TorkSingleShotView>("DoubleAttackTransitionViews", DoubleAttackTransitionViews);
        BindViews<TorkSingleShotView>("DoubleDefenceTransitionViews", DoubleDefenceTransitionViews);
        BindViews<TorkSingleShotView>("AttackDefenceTransitionViews", AttackDefenceTransitionViews);
        Container.Bind<TransitionShot>().Id("BoutEndTransition").ToComponentOfTemplate(BoutEndTransition).Single();
        Container.Bind<TransitionShot>().Id("TransitionWipeFast").ToComponentOfTemplate(TransitionWipeFast).Single();
    }

    void BindViews<T>(string id, List<SceneObject> templates)
    {
        // Three templates give three bindings with the same type and id, and an empty list gives
        // none. T comes from the template's own context, where the view installers bind it only if
        // the template contains such a part.
        foreach (var template in templates) Container.Bind<T>().Id(id).ToContextOfTemplate(template).Single();
    }
}
