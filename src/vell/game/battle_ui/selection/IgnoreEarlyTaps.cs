namespace Vell.Game.BattleUi;

/// <summary>
/// Ignores taps of players who are still tapping through a dialogue and haven't seen yet that something else has appeared in its place.
/// </summary>
sealed class IgnoreEarlyTaps : Component, IPointerDownHandler
{
    /// <summary>
    /// In seconds of real time. Taps are ignored for this long after the previous tap, or after the object has appeared, whichever is over first.
    /// </summary>
    const float TimeToSee = 1.1f;

    float ignoredUntil;

    public void PointerDown(PointerEvent pointer)
    {
        if (World.Time.UnscaledNow < MathF.Min(ignoredUntil, pointer.ClickTime + TimeToSee)) pointer.IsEligibleForClick = false;
    }

    protected override void Activated() => ignoredUntil = World.Time.UnscaledNow + TimeToSee;
}
