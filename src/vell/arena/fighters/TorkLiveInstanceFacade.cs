/*
 * Ties an alien's model and its number display together, so that both are switched on, switched
 * off and destroyed as one; the nested factory builds the pair for a single alien.
 */
namespace Vell.Arena;

/// <summary>The visible parts of an alien: its model, and the numbers that rise from it.</summary>
public sealed class TorkLiveInstanceFacade(TorkAnimationRig rig, TorkNumberDisplay numberDisplay)
{
    public TorkAnimationRig TorkAnimationRig => rig;
    public TorkNumberDisplay TorkNumberDisplay => numberDisplay;

    public void Enable() => SetActive(true);
    public void Disable() => SetActive(false);

    public void CleanUp()
    {
        numberDisplay.Object.Destroy();
        rig.Object.Destroy();
    }

    void SetActive(bool active)
    {
        rig.Object.SetActive(active);
        numberDisplay.Object.SetActive(active);
    }

    public sealed class Factory(TorkAnimationRig.Factory torkAnimationRigFactory, TorkNumberDisplay.Factory torkNumberDisplayFactory)
    {
        public TorkLiveInstanceFacade Create(CombatTorkInstance tork)
        {
            var rig = torkAnimationRigFactory.Create(tork.Representation.AlienBase, tork);
            var display = torkNumberDisplayFactory.Create(tork);
            // The display has to be below the model, because it searches its parents for the rig
            // when it places a popup. It then sits exactly at the model's origin.
            display.Transform.SetParent(rig.Transform, keepWorldPlace: false);
            (display.Transform.LocalPosition, display.Transform.LocalRotation) = (default, Quaternion.Identity);
            return new(rig, display);
        }
    }
}
