namespace Vell.Game.BattleUi;

/// <summary>Whoever taps on to get through the talk hasn't seen yet what has come instead, and chooses nothing by it.</summary>
sealed class IgnoreEarlyTaps : Component, IPointerDownHandler
{
    /// <summary>Seconds of real time after the tap before, or after it came into sight, whichever is over first.</summary>
    const float TimeToSee = 1.1f;

    float ignoredUntil;

    public void PointerDown(PointerEvent pointer)
    {
        if (World.Time.UnscaledNow < MathF.Min(ignoredUntil, pointer.ClickTime + TimeToSee)) pointer.IsEligibleForClick = false;
    }

    protected override void Activated() => ignoredUntil = World.Time.UnscaledNow + TimeToSee;
}
