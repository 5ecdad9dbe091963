namespace Vell.Arena;

/// <summary>Dispatches each time all conditions on its object come to hold, also when they do from the beginning.</summary>
public sealed class OnDispatcherConditionsSatisfied : BaseDispatcher
{
    [Authored] public bool fireOnce;

    /// <summary>All must fail instead.</summary>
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
