namespace Vell.Arena;

/// <summary>Dispatches whenever all conditions on its object become true, also if they are true from the beginning.</summary>
public sealed class OnDispatcherConditionsSatisfied : BaseDispatcher
{
    [Authored] public bool fireOnce;

    /// <summary>Whether all conditions have to be false instead.</summary>
    [Authored] public bool inverse;

    readonly List<IDispatcherCondition> dispatcherConditions = [];
    bool allConditionsSatisfied, canFire = true;

    protected override void Initialized()
    {
        Object.InitializeChildren(includeInactive: false);
        Object.GetAll(dispatcherConditions);
        foreach (var condition in dispatcherConditions) condition.DiscernibleCondition.OnValueChanged += Check;
        Check();
    }

    void Check()
    {
        bool wereSatisfied = allConditionsSatisfied;
        allConditionsSatisfied = dispatcherConditions.TrueForAll(condition => condition.DiscernibleCondition.Current != inverse);
        if (!canFire || wereSatisfied || !allConditionsSatisfied) return;
        canFire = !fireOnce;
        Dispatch();
    }
}
