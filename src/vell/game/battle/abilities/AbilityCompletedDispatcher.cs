namespace Vell.Game.Battle;

/// <summary>
/// Dispatches when either side's use of this ability has ended, even if it was interrupted. Abilities that aliens use as they enter don't count.
/// </summary>
public sealed class AbilityCompletedDispatcher : BaseDispatcher
{
    [Inject] readonly VellAbilityManager _abilityManager = null!;

    [Authored] public VellAbilityScriptable vellAbilityScriptable = null!;

    protected override void Initialized() => _abilityManager.OnAbilityCompleted += AbilityCompleted;

    protected override void Destroyed() => _abilityManager.OnAbilityCompleted -= AbilityCompleted;

    void AbilityCompleted(string id)
    {
        if (id == vellAbilityScriptable.AssetName) Dispatch();
    }
}
