namespace Vell.Game.Battle;

/// <summary>Charges the player's abilities in turn: as many times as the amount says, and each time by the whole amount.</summary>
public sealed class OnActionChargeAbilities : Component, IActionResponder, IBoostEffect
{
    [Inject] readonly VellAbilityManager vellAbilityManager = null!;

    [Authored] public int amount;

    public void Weaken(float power, int slotLevel) => amount = (int)MathF.Round(amount * power);

    public void DispatchEvent(IVantrelWrapper? provider)
    {
        var meters = vellAbilityManager.AbilityMeters;
        if (meters.Count == 0) return;
        for (int i = 0; i < amount; i++) meters[i % meters.Count].AddValue(amount);
    }
}
