/*
 * Creates a sprite avatar for the first image placement with the matching id and returns it to its
 * pool when the banner finishes.
 */
namespace Vell.Game.LiveEvents;

/// <summary>Shows the picture with the same placement id.</summary>
public sealed class LiveOpsBannerImage : Component, ILiveOpsBannerLifetimeListener
{
    [Authored] public UIRect parent = null!;
    [Authored] public string PlacementId = "";

    [Inject] readonly List<AnnouncementImagePlacement> placements = [];
    [Inject] readonly FillableSlotAvatarSprite.Factory avatarFactory = null!;

    FillableSlotAvatarSprite? avatar;

    public void BeforeFinish()
    {
        avatar?.ReturnToPool();
        // Forgetting the avatar keeps a repeated call from returning it twice, and lets a later
        // activation create a new one.
        avatar = null;
    }

    protected override void Activated()
    {
        if (avatar != null || placements.Find(placement => placement.PlacementId == PlacementId) is not { } placement) return;
        avatar = avatarFactory.Create(placement.SpriteReference, parent, sizeByMinWidthOrHeight: false);
        avatar.SetSpriteColor(placement.color);
    }
}
