using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

public static class CombatLogicActivenessUtility
{
    /// <summary>
    /// Enables or disables all components of an object that has logic. The object itself is activated if needed, but never deactivated.
    /// The promise resolves when everything visible has appeared or disappeared.
    /// </summary>
    public static IPromise ChangeCombatLogicActiveness(SceneObject targetObject, bool makeActive)
    {
        // Collects the components first: those that are created while the object is activated are enabled already.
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
