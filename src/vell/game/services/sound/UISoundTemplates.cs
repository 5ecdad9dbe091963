/*
 * Registers the template that UISoundManager.Template names. It adds a SoundSystem to the node and
 * then a UISoundManager to the same object, whose clip fields are assigned in the callback. The
 * field names must match what GetAudioClip returns for each enum entry, while the file names
 * matter only here.
 */
namespace Vell.Game.Services;

static class UISoundTemplates
{
    [Template(UISoundManager.Template)]
    static void UISounds(TemplateNode node) => node.Add<SoundSystem>().Object.Add<UISoundManager>(sounds =>
    {
        sounds.MenuSlideIn = Clip("menu_slide_in");
        sounds.MenuSlideOut = Clip("menu_slide_out");
        sounds.TimerBeep = Clip("timer_beep");
        sounds.ButtonSoundNegative = Clip("button_negative");
        sounds.ButtonSoundNeutral = Clip("button_neutral");
        sounds.ButtonSoundPositive = Clip("button_positive");
        sounds.RewardBouncesIntoTray = Clip("reward_into_tray");
        sounds.AlienEquip = Clip("alien_equip");
        sounds.AlienUnequip = Clip("alien_unequip");
        // For cards, slots and rows, which don't look like buttons.
        sounds.ButtonSoundNeutral2 = Clip("button_neutral_2");
        sounds.TapBattle = Clip("tap_battle");
        sounds.SortToggle = Clip("sort_toggle");
        sounds.SelectionArrow = Clip("selection_arrow");
        sounds.ButtonBoost = Clip("button_boost");
        sounds.CarouselSlide = Clip("carousel_slide");
        sounds.CharacterEquip = Clip("character_equip");
        sounds.LootChestGears = Clip("loot_gears");
        sounds.LootChestOpenEnergyExpel = Clip("loot_energy_expel");
        sounds.LootChestOpenMetal1 = Clip("loot_metal_1");
        sounds.LootChestOpenMetal2 = Clip("loot_metal_2");
        sounds.LootChestPowerUp = Clip("loot_power_up");
        // Plays at a volume of 0.4; the other clips keep the default of 1.
        sounds.LootChestReady = Clip("loot_ready", .4f);
        sounds.LootChestSpinFast = Clip("loot_spin_fast");
        sounds.RewardEnergyBeamLoop = Clip("reward_beam_loop");
        sounds.RewardFlashIcon = Clip("reward_flash");
        sounds.NodeImpact = Clip("node_impact");
        sounds.LevelUp = Clip("level_up");
        sounds.Sell = Clip("sell");

        // Clip("sell") loads "audio/effects/sell" at volume 1, so a name must match a resource
        // below that folder. The volume ends up in the wrapper, from which UISoundManager passes
        // it to the audio player.
        AudioClipWrapper Clip(string name, float volume = 1) =>
            new() { audioClip = node.Resources.Load<AudioClip>("audio/effects/" + name), vol = volume };
    });
}
