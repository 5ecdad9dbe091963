namespace Vell.Game.Battle;

/// <summary>Makes a figure white for a moment when it is hit.</summary>
public sealed class HitFlash
{
    /// <summary>
    /// The shortest time between two flashes, of either fighter: more than three in a second are dangerous for people with epilepsy.
    /// </summary>
    const float Pause = .4f;

    /// <summary>How long the white takes to fade. If it vanished at once, that would count as another flash.</summary>
    const float Length = .12f;

    readonly Material white = new("Hit", Shaders.Flash);
    float timeLeft, nextFlashTime;

    /// <param name="opponent">The opponent's flash. It also stores when this fighter flashed last, for an alien that takes this fighter's place.</param>
    public void Begin(SkeletonAnimation figure, HitFlash? opponent)
    {
        float now = figure.World.Time.Now;
        if (now < MathF.Max(nextFlashTime, opponent?.nextFlashTime ?? 0)) return;
        (timeLeft, nextFlashTime) = (Length, now + Pause);
        if (opponent != null) opponent.nextFlashTime = nextFlashTime;
        white.Set("Amount", 1);
        figure.Material = white;
    }

    /// <summary>
    /// Fades the white by one frame, even while game time stands still: a fighter that was hit just before a dialogue or a pause would otherwise
    /// stay white.
    /// </summary>
    public void Fade(SkeletonAnimation figure)
    {
        if (timeLeft <= 0) return;
        var time = figure.World.Time;
        timeLeft -= time.Delta > 0 ? time.Delta : time.UnscaledDelta;
        white.Set("Amount", Ease.Out.Apply(timeLeft / Length));
        if (timeLeft <= 0) figure.Material = Material.Default;
    }

    /// <summary>Ends the flash of a fighter that leaves, or it would still be white when it returns.</summary>
    public void End(SkeletonAnimation figure)
    {
        if (timeLeft > 0) figure.Material = Material.Default;
        timeLeft = 0;
    }
}
