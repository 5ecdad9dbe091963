/*
 * Maps each menu sound's name to an authored clip with its own volume and plays it through the
 * shared audio player. PlayMenuSound and PlayLoopingMenuSound both look the name up with
 * GetAudioClip, and a name without a clip leads to silence rather than an exception. The looping
 * variant hands the caller a lens, which the caller must finish to stop the sound. PlayMusic is
 * separate from the names: it loads a clip from a weak reference first, so it has to run as a
 * coroutine.
 */
using System.Collections;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Services;

/// <summary>The sounds of menus, by name.</summary>
public sealed class UISoundManager : VantrelInitializableBehaviour
{
    public const string Template = "Prefabs/UI/UISounds";

    /// <summary>A "loot chest" is a crystal.</summary>
    public enum MenuAudio
    {
        /// <summary>
        /// The explicit numbers keep each name's value when entries are inserted or reordered,
        /// which matters wherever a value is stored as a number. 0 is also what an authored field
        /// without an initializer starts with, as in OnEnablePlayUISoundEffect, so such a field
        /// means this sound until it is set.
        /// </summary>
        MenuSlideIn = 0,
        MenuSlideOut = 1,
        /// <summary>
        /// GetAudioClip has no case for this name, so PlayMenuSound does nothing for it and
        /// PlayLoopingMenuSound returns a plain lens.
        /// </summary>
        TimerBeep = 2,
        /// <summary>
        /// TapSound plays this instead of its authored sound when the tapped widget isn't usable.
        /// </summary>
        ButtonSoundNegative = 3,
        ButtonSoundNeutral = 4,
        ButtonSoundPositive = 5,
        RewardBouncesIntoTray = 6,
        AlienEquip = 7,
        AlienUnequip = 8,

        /// <summary>For cards, slots, rows and other things that can be tapped but don't look like buttons.</summary>
        ButtonSoundNeutral2 = 9,
        TapBattle = 10,
        SortToggle = 11,
        SelectionArrow = 12,
        ButtonBoost = 13,
        CarouselSlide = 14,
        CharacterEquip = 15,
        LootChestGears = 16,
        LootChestOpenEnergyExpel = 17,
        LootChestOpenMetal1 = 18,
        LootChestOpenMetal2 = 19,
        LootChestPowerUp = 20,
        LootChestReady = 21,
        LootChestSpinFast = 22,
        RewardEnergyBeamLoop = 23,
        RewardFlashIcon = 24,
        NodeImpact = 25,
        LevelUp = 26,
        Sell = 27,
    }

    [Inject] AudioPlayer audioPlayer = null!;
    [Inject] IAssetRetrievalService assetRetrievalService = null!;

    /// <summary>
    /// The template fills these fields. A further sound needs an enum entry, a field, a case in
    /// GetAudioClip and a clip in the template; without the case, the lookup falls through to null
    /// and the sound is silent, with no compile error.
    /// </summary>
    [Authored] public AudioClipWrapper MenuSlideIn = new();
    [Authored] public AudioClipWrapper MenuSlideOut = new();
    [Authored] public AudioClipWrapper TimerBeep = new();
    [Authored] public AudioClipWrapper ButtonSoundNegative = new();
    [Authored] public AudioClipWrapper ButtonSoundNeutral = new();
    [Authored] public AudioClipWrapper ButtonSoundPositive = new();
    [Authored] public AudioClipWrapper RewardBouncesIntoTray = new();
    [Authored] public AudioClipWrapper AlienEquip = new();
    [Authored] public AudioClipWrapper AlienUnequip = new();
    [Authored] public AudioClipWrapper ButtonSoundNeutral2 = new();
    [Authored] public AudioClipWrapper TapBattle = new();
    [Authored] public AudioClipWrapper SortToggle = new();
    [Authored] public AudioClipWrapper SelectionArrow = new();
    [Authored] public AudioClipWrapper ButtonBoost = new();
    [Authored] public AudioClipWrapper CarouselSlide = new();
    [Authored] public AudioClipWrapper CharacterEquip = new();
    [Authored] public AudioClipWrapper LootChestGears = new();
    [Authored] public AudioClipWrapper LootChestOpenEnergyExpel = new();
    [Authored] public AudioClipWrapper LootChestOpenMetal1 = new();
    [Authored] public AudioClipWrapper LootChestOpenMetal2 = new();
    [Authored] public AudioClipWrapper LootChestPowerUp = new();
    [Authored] public AudioClipWrapper LootChestReady = new();
    [Authored] public AudioClipWrapper LootChestSpinFast = new();
    [Authored] public AudioClipWrapper RewardEnergyBeamLoop = new();
    [Authored] public AudioClipWrapper RewardFlashIcon = new();
    [Authored] public AudioClipWrapper NodeImpact = new();
    [Authored] public AudioClipWrapper LevelUp = new();
    [Authored] public AudioClipWrapper Sell = new();

    /// <summary>Returns null for the timer's beep, which only battles play, with a clip of their own.</summary>
    public AudioClipWrapper? GetAudioClip(MenuAudio menuAudio) => menuAudio switch
    {
        MenuAudio.MenuSlideIn => MenuSlideIn,
        MenuAudio.MenuSlideOut => MenuSlideOut,
        MenuAudio.ButtonSoundNegative => ButtonSoundNegative,
        MenuAudio.ButtonSoundNeutral => ButtonSoundNeutral,
        MenuAudio.ButtonSoundPositive => ButtonSoundPositive,
        MenuAudio.RewardBouncesIntoTray => RewardBouncesIntoTray,
        MenuAudio.AlienEquip => AlienEquip,
        MenuAudio.AlienUnequip => AlienUnequip,
        MenuAudio.ButtonSoundNeutral2 => ButtonSoundNeutral2,
        MenuAudio.TapBattle => TapBattle,
        MenuAudio.SortToggle => SortToggle,
        MenuAudio.SelectionArrow => SelectionArrow,
        MenuAudio.ButtonBoost => ButtonBoost,
        MenuAudio.CarouselSlide => CarouselSlide,
        MenuAudio.CharacterEquip => CharacterEquip,
        MenuAudio.LootChestGears => LootChestGears,
        MenuAudio.LootChestOpenEnergyExpel => LootChestOpenEnergyExpel,
        MenuAudio.LootChestOpenMetal1 => LootChestOpenMetal1,
        MenuAudio.LootChestOpenMetal2 => LootChestOpenMetal2,
        MenuAudio.LootChestPowerUp => LootChestPowerUp,
        MenuAudio.LootChestReady => LootChestReady,
        MenuAudio.LootChestSpinFast => LootChestSpinFast,
        MenuAudio.RewardEnergyBeamLoop => RewardEnergyBeamLoop,
        MenuAudio.RewardFlashIcon => RewardFlashIcon,
        MenuAudio.NodeImpact => NodeImpact,
        MenuAudio.LevelUp => LevelUp,
        MenuAudio.Sell => Sell,
        _ => null,
    };

    public void PlayMenuSound(MenuAudio menuAudio)
    {
        // The wrapper's own volume is passed along, so the loudness of a sound is tuned where its
        // clip is assigned and not by callers.
        if (GetAudioClip(menuAudio) is { } sound) audioPlayer.PlayClip(sound.audioClip, CVXAudioClipType.Menu, sound.vol);
    }

    /// <summary>Plays a sound in a loop until the lens is finished.</summary>
    public Lens PlayLoopingMenuSound(MenuAudio menuAudio) => GetAudioClip(menuAudio) is { } sound
        ? audioPlayer.PlayLoopingClip(sound.audioClip, CVXAudioClipType.Menu, sound.vol)
        : new Lens();

    /// <summary>Loads and plays music. A coroutine for the caller to run.</summary>
    public IEnumerator PlayMusic(WeakAssetReference reference, bool loop)
    {
        // Ends before anything reaches the audio player if the reference has no path or the
        // service returns no request, so this method leaves the current music alone in both cases.
        if (!reference.HasAssetPath || assetRetrievalService.LoadAssetFromWeakReferenceAsync<AudioClip>(reference) is not { } request) yield break;
        // Hands the request to whoever runs the coroutine. The asset is read only after the
        // coroutine is resumed.
        yield return request;
        // The cast gives null if the loaded asset isn't an AudioClip, and that null is passed on.
        // There is no intro here, so the loop flag applies to the whole clip.
        audioPlayer.PlayMusic(introClip: null, request.Asset as AudioClip, loop);
    }
}
