namespace Vell.Game.Collection;

/// <summary>A picture, figure or object that fills a rectangle of a screen. It is pooled.</summary>
public interface IFillableSlotAvatar
{
    /// <summary>Whether loading has ended. The art may still be fading in, or be missing because it wasn't found.</summary>
    bool FullyLoaded { get; }

    void ReturnToPool();
}
