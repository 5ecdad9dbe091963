namespace Vell.Game.Collection;

/// <summary>A picture, figure or object that fills a rectangle of a screen. It is pooled.</summary>
public interface IFillableSlotAvatar
{
    /// <summary>The art is there; it may still be fading in.</summary>
    bool FullyLoaded { get; }

    void ReturnToPool();
}
