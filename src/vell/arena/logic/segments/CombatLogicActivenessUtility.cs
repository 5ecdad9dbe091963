using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

public static class CombatLogicActivenessUtility
{
    /// <summary>
    /// Switches all components of an object that has logic; the object itself is only ever switched on. The promise waits for whatever is
    /// seen to appear or to leave.
    /// </summary>
    public static IPromise ChangeCombatLogicActiveness(SceneObject targetObject, bool makeActive)
    {
        // Before anything is switched: what wakes with the object is on already.
        var components = targetObject.GetAllInChildren<Component>();
        if (makeActive && !targetObject.IsActive)
        {
            targetObject.InitializeChildren(includeInactive: true);
            targetObject.SetActive(true);
        }
        var animations = new List<IPromise>();
        foreach (var component in components)
        {
            if (makeActive) component.Enabled = true;
            else if (!component.IsActiveAndEnabled) continue;

            if (component is IActivatableCombatLogic logic)
            {
                logic.UpdateTargetActiveness(makeActive);
                if (logic.IsAnimatingOrNull is { } animation && animation.IsPending()) animations.Add(animation);
            }
            else if (!makeActive) component.Enabled = false;
        }
        return Deferred.When(animations);
    }
}
