/*
 * Configure fills both sides of the panel, restarts the clock and activates the object. Frame then
 * advances the clock and rewrites the number until Clean deactivates the object. Configure begins
 * with Clean, so it can be called repeatedly, and the old pictures go back before new ones are
 * created. The panel doesn't report the end of the count: it stays at 1 until it is cleaned or
 * configured again.
 */
using System.Globalization;

namespace Vell.Arena;

/// <summary>Announces the boost with which each hero begins the bout, and counts down to the start.</summary>
public sealed class LaunchSequencePanel : Component
{
    const float SecondsPerNumber = .9f;
    const int FirstNumber = 3;

    [Authored] public UIRect spriteRect = null!, secondSpriteRect = null!;
    [Authored] public Label firstLaunchText = null!, secondLaunchText = null!, count = null!;
    [Authored] public Image firstIcon = null!, secondIcon = null!;

    [Authored] internal HeroEnergySource firstHero = null!, secondHero = null!;

    /// <summary>
    /// Without a factory the panel still shows titles and icons, but no pictures.
    /// </summary>
    [InjectOptional] readonly FillableSlotAvatarSprite.Factory? spriteFactory;
    [Inject] readonly IAssetRetrievalService assets = null!;

    FillableSlotAvatarSprite? sprite, secondSprite;
    float time;

    public void Configure(LaunchChoice firstLaunchChoice, LaunchChoice secondLaunchChoice)
    {
        Clean();
        sprite = Announce(firstLaunchChoice, spriteRect, firstLaunchText, firstIcon);
        secondSprite = Announce(secondLaunchChoice, secondSpriteRect, secondLaunchText, secondIcon);
        (firstHero.Hero, secondHero.Hero) = (firstLaunchChoice.combatCharacterInstance, secondLaunchChoice.combatCharacterInstance);
        time = 0;
        // Written before the object is activated, so that the number from the previous count
        // doesn't appear.
        UpdateCount();
        Object.SetActive(true);
    }

    /// <summary>Hides the panel and returns the pictures to their pool.</summary>
    public void Clean()
    {
        sprite?.ReturnToPool();
        secondSprite?.ReturnToPool();
        // Forgotten at once, so that another Clean can't return the same picture twice.
        sprite = secondSprite = null;
        Object.SetActive(false);
    }

    protected override void Frame()
    {
        time += World.Time.Delta;
        UpdateCount();
    }

    void UpdateCount()
    {
        // The cast drops the fraction: at 1.0 seconds, 1.0 / 0.9 is about 1.1, so one number has
        // passed and 2 is shown. From 1.8 seconds on it is 1, and the maximum prevents a 0 at 2.7
        // seconds.
        int number = Math.Max(1, FirstNumber - (int)(time / SecondsPerNumber));
        count.Text = number.ToString(CultureInfo.InvariantCulture);
        // Lets each number drop in, by shrinking it to its normal size.
        float secondsShown = time - (FirstNumber - number) * SecondsPerNumber;
        // At 1.0 seconds the number 2 has been shown for 1.0 - 0.9 = 0.1 seconds, two thirds of
        // the 0.15 that the shrinking takes.
        count.Transform.LocalScale = new(float.Lerp(1.6f, 1, Ease.In.Apply(secondsShown / .15f)));
    }

    FillableSlotAvatarSprite? Announce(LaunchChoice choice, UIRect parent, Label title, Image icon)
    {
        title.Text = choice.chosenLaunchOption.BoostDescription.LocalizedTitle;
        icon.Sprite = assets.LoadAssetFromWeakReference<Sprite>(choice.chosenLaunchOption.Icon);
        return AddPicture(choice, parent);
    }

    FillableSlotAvatarSprite? AddPicture(LaunchChoice choice, UIRect parent)
    {
        if (spriteFactory == null) return null;
        var hero = choice.combatCharacterInstance.Representation.CharacterBase;
        var picture = spriteFactory.Create(hero.BoostWeakAsset, parent, sizeByMinWidthOrHeight: true);
        picture.SetScale(hero.BoostSpriteZoom);
        picture.SetOffset(hero.BoostSpriteOffset.X, hero.BoostSpriteOffset.Y);
        return picture;
    }
}
