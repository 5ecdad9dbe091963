namespace Vell.Game.Battle;

/// <summary>Does something once a second, for the first time after a second.</summary>
public abstract class VellBuffTick : VellBuffEffect
{
    [Authored] internal VellStatFormula _amount = new();
    float duration = 1;

    protected abstract void Tick(int amount);

    protected override void Frame()
    {
        duration -= World.Time.Delta;
        if (duration > 0) return;
        duration = 1;
        Tick(_amount.GetInt(Stats));
    }
}
