namespace Vell.Game.Battle;

/// <summary>Charges the player's abilities in turn: as many times as the amount says, and each time by the whole amount.</summary>
public sealed class OnActionChargeAbilities : Component, IActionResponder, IBoostEffect
{
    [Inject] readonly VellAbilityManager vellAbilityManager = null!;

    [Authored] public int amount;

    /// <summary>How much of all that arrives, up to 1.</summary>
    [Authored] public float share = 1;

    public void ApplyPower(float power, int slotLevel) => share = power;

    public void DispatchEvent(IVantrelWrapper? provider)
    {
        var meters = vellAbilityManager.AbilityMeters;
        if (meters.Count == 0) return;
        int left = (int)MathF.Round(amount * amount * share);
        for (int i = 0; i < amount; i++)
        {
            int points = (int)MathF.Ceiling(left / (float)(amount - i));
            meters[i % meters.Count].AddValue(points);
            left -= points;
        }
    }
}
