namespace Vell.Game.Battle;

/// <summary>Does something once per second. Runs before the buff itself in each frame, so that the last second counts before the buff ends.</summary>
[CallbackOrder(Frame = -1)]
public abstract class VellBuffTick : VellBuffEffect
{
    /// <summary>Tolerance for rounding errors, which would otherwise lose the last second.</summary>
    const float Slack = .001f;

    [Authored] internal VellStatFormula _amount = new();
    float timeToNextTick = 1;

    /// <summary>Returns the total amount over the buff's whole duration.</summary>
    public int GetTotal(AlienStats stats) => _amount.GetInt(stats) * (int)Get<VellBuff>()!._durationInSeconds.GetFloat(stats);

    protected abstract void Tick(int amount);

    protected override void Frame()
    {
        timeToNextTick -= World.Time.Delta;
        if (timeToNextTick > Slack) return;
        timeToNextTick += 1;
        Tick(_amount.GetInt(Stats));
    }
}
