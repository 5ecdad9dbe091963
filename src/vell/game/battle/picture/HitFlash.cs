namespace Vell.Game.Battle;

/// <summary>Has a figure that is hit turn white for a moment.</summary>
public sealed class HitFlash
{
    /// <summary>Between two flashes, whoever is hit: more than three in a second are a danger for people with epilepsy.</summary>
    const float Pause = .4f;

    /// <summary>White passes into the light of the blow: if it went out at once, that would count as another flash.</summary>
    const float Length = .12f;

    readonly Material white = new("Hit", Shaders.Flash);
    float left, next;

    /// <param name="opponent">He also knows of the flashes of whoever stood here before.</param>
    public void Begin(SkeletonAnimation figure, HitFlash? opponent)
    {
        float now = figure.World.Time.Now;
        if (now < MathF.Max(next, opponent?.next ?? 0)) return;
        (left, next) = (Length, now + Pause);
        if (opponent != null) opponent.next = next;
        white.Set("Amount", 1);
        figure.Material = white;
    }

    /// <summary>One frame. White also fades while time stands still, or whoever was hit just before a talk or a pause would stay so.</summary>
    public void Fade(SkeletonAnimation figure)
    {
        if (left <= 0) return;
        var time = figure.World.Time;
        left -= time.Delta > 0 ? time.Delta : time.UnscaledDelta;
        white.Set("Amount", Ease.Out.Apply(left / Length));
        if (left <= 0) figure.Material = Material.Default;
    }

    /// <summary>For whoever leaves, or he would return white.</summary>
    public void End(SkeletonAnimation figure)
    {
        if (left > 0) figure.Material = Material.Default;
        left = 0;
    }
}
