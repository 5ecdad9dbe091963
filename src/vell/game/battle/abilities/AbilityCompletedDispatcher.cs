namespace Vell.Game.Battle;

/// <summary>Dispatches whenever either side is done with the ability; what aliens do as they enter doesn't count.</summary>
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
