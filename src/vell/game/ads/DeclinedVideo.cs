namespace Vell.Game.Ads;

/// <summary>Remembers for a minute that the player has declined a video, so that no advertisement comes in its place.</summary>
public sealed class DeclinedVideo(World world)
{
    const double RememberedSeconds = 60;

    double rememberedUntil;

    public bool IsRecent => world.Time.UnscaledNow < rememberedUntil;

    public void Remember() => rememberedUntil = world.Time.UnscaledNow + RememberedSeconds;
}
