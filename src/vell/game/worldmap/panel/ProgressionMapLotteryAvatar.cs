/*
 * Fills one prize slot with a sprite from a factory and a text, and empties it again by making the
 * group transparent and returning the sprite to its pool.
 */
namespace Vell.Game.WorldMap;

/// <summary>A possible prize, with its picture and its chance.</summary>
public sealed class ProgressionMapLotteryAvatar : Component
{
    [Authored] internal UIRect spriteArea = null!;
    [Authored] internal Label chanceText = null!;
    [Authored] internal CanvasGroup canvasGroup = null!;
    [Inject] readonly FillableSlotAvatarSprite.Factory spriteFactory = null!;

    FillableSlotAvatarSprite? currentAvatar;

    public void Configure(IWeakAssetReference? resource, string descriptor)
    {
        Clean();
        canvasGroup.Alpha = 1;
        if (resource != null) currentAvatar = spriteFactory.Create(resource, spriteArea, sizeByMinWidthOrHeight: true);
        chanceText.Text = descriptor;
    }

    public void Clean()
    {
        canvasGroup.Alpha = 0;
        currentAvatar?.ReturnToPool();
        // Forgetting the sprite keeps a second Clean from returning it to the pool twice.
        currentAvatar = null;
    }
}
