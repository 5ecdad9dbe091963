namespace Vell.Game.Collection;

/// <summary>A picture, figure or object that fills a rectangle of a screen. It is pooled.</summary>
public interface IFillableSlotAvatar
{
    /// <summary>The art is there, perhaps still fading in, or was not found and the place stays empty.</summary>
    bool FullyLoaded { get; }

    void ReturnToPool();
}
