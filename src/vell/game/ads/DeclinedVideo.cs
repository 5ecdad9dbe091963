namespace Vell.Game.Ads;

/// <summary>Remembers for a minute that the player has declined a video, so that no advertisement comes in its place.</summary>
public sealed class DeclinedVideo(World world)
{
    const double Seconds = 60;

    double until;

    public bool IsRecent => world.Time.UnscaledNow < until;

    public void Remember() => until = world.Time.UnscaledNow + Seconds;
}
