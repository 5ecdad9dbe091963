namespace Vell.Game.Battle;

/// <summary>Charges the player's abilities in turn: <see cref="amount"/> times, by <see cref="amount"/> points each time.</summary>
public sealed class OnActionChargeAbilities : Component, IActionResponder, IBoostEffect
{
    [Inject] readonly VellAbilityManager vellAbilityManager = null!;

    [Authored] public int amount;

    /// <summary>The share of all these points that is charged, up to 1.</summary>
    [Authored] public float share = 1;

    public void ApplyPower(float power, int slotLevel) => share = power;

    public void DispatchEvent(IVantrelWrapper? extras)
    {
        var meters = vellAbilityManager.AbilityMeters;
        if (meters.Count == 0) return;
        int remaining = (int)MathF.Round(amount * amount * share);
        for (int i = 0; i < amount; i++)
        {
            int points = (int)MathF.Ceiling(remaining / (float)(amount - i));
            meters[i % meters.Count].AddValue(points);
            remaining -= points;
        }
    }
}
