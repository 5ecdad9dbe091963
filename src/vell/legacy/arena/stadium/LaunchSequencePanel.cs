/*
 * Shows the title of each side's chosen launch option beside a picture of its hero. Configure
 * clears what an earlier call left, fills the labels, takes the pictures from a pool and shows the
 * panel. Clean is its counterpart and may be called at any time, even twice.
 */
namespace Vell.Legacy.Arena;

/// <summary>Announces with what each hero begins the bout.</summary>
public sealed class LaunchSequencePanel : Component
{
    [Authored] public UIRect spriteRect = null!, secondSpriteRect = null!;
    [Authored] public Label firstLaunchText = null!, secondLaunchText = null!;

    [InjectOptional] readonly FillableSlotAvatarSprite.Factory? spriteFactory;

    FillableSlotAvatarSprite? sprite, secondSprite;

    public void Configure(LaunchChoice firstLaunchChoice, LaunchChoice secondLaunchChoice)
    {
        // Without this, a second call would overwrite the fields, and the earlier pictures would
        // never return to the pool.
        Clean();
        firstLaunchText.Text = firstLaunchChoice.chosenLaunchOption.BoostDescription.LocalizedTitle;
        secondLaunchText.Text = secondLaunchChoice.chosenLaunchOption.BoostDescription.LocalizedTitle;
        sprite = Picture(firstLaunchChoice, spriteRect);
        secondSprite = Picture(secondLaunchChoice, secondSpriteRect);
        Object.SetActive(true);
    }

    /// <summary>Hides the panel and gives the pictures back.</summary>
    public void Clean()
    {
        sprite?.ReturnToPool();
        secondSprite?.ReturnToPool();
        // Forgetting the pictures keeps a second Clean from returning them again, when the pool
        // may already have lent them elsewhere.
        sprite = secondSprite = null;
        Object.SetActive(false);
    }

    FillableSlotAvatarSprite? Picture(LaunchChoice choice, UIRect parent)
    {
        // Where no factory is bound, the panel shows its texts alone.
        if (spriteFactory == null) return null;
        var hero = choice.combatCharacterInstance.Representation.CharacterBase;
        var picture = spriteFactory.Create(hero.BoostWeakAsset, parent, sizeByMinWidthOrHeight: true);
        picture.SetScale(hero.BoostSpriteZoom);
        picture.SetOffset(hero.BoostSpriteOffset.X, hero.BoostSpriteOffset.Y);
        return picture;
    }
}
