namespace Vell.Game.Battle;

/// <summary>Does something once a second, also when its last second is over: then it comes before the buff's end.</summary>
[CallbackOrder(Frame = -1)]
public abstract class VellBuffTick : VellBuffEffect
{
    /// <summary>So that rounding doesn't lose the last second.</summary>
    const float Slack = .001f;

    [Authored] internal VellStatFormula _amount = new();
    float timeToNextTick = 1;

    /// <summary>What it does from the buff's beginning to its end.</summary>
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
