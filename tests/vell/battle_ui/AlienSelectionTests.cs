using Vell.Game.BattleUi;
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Tests.BattleUi;

public sealed class AlienSelectionTests : IDisposable
{
    readonly HudFight fight = new();

    public void Dispose() => fight.Dispose();

    /// <summary>For each alien of the player's team, whether it can be chosen. The one that fights can't.</summary>
    bool[] AreChoosable => [.. fight.All<AlienSelectionPanelButton>().Select(alien => alien.button.Interactable)];

    /// <summary>The volume of the battle's sounds, in decibels.</summary>
    float BattleVolume
    {
        get
        {
            Assert.True(fight.World.Resources.Load<AudioMixer>(AudioPlayer.audioMixerLocation).TryGetVolume(AudioPlayer.gameplayVolumeName, out float volume));
            return volume;
        }
    }

    [Fact]
    public void The_full_swap_door_stops_the_fight_until_an_alien_is_chosen_or_the_choice_is_cancelled()
    {
        // The door isn't full yet, so a tap doesn't open the selection.
        var door = fight.All<VellAlienSwapUI>()[0];
        fight.Tap(door);
        Assert.Empty(fight.All<AlienSelectionPanel>());

        var meter = fight.Abilities.SwapMeter;
        meter.AddValue(meter.WholeValue * 2);
        fight.Tap(door);
        fight.RunSeconds(1);
        Assert.Equal(0, fight.World.Time.Scale);
        Assert.Equal([false, true, true], AreChoosable);
        // The alarm for low health, for example, would otherwise go on during the choice.
        Assert.Equal(AudioMixerGroup.Silence, BattleVolume);

        // Cancelling it several times has the same effect as cancelling it once, and doesn't open the pause.
        fight.Press(Key.Escape);
        fight.Press(Key.Escape);
        fight.Panel.Cancel();
        fight.RunSeconds(1.5f);
        Assert.Empty(fight.All<AlienSelectionPanel>());
        Assert.True(fight.Resolve<PausePanel>().ModalFullyClosed.Current);
        Assert.Equal(1, fight.World.Time.Scale);
        Assert.Equal(0, BattleVolume);
        Assert.Equal(0, fight.Fighters.LeftIndex);
        Assert.True(fight.Glows(door));

        fight.Tap(door);
        fight.RunSeconds(1);
        Choose(1);
        fight.RunSeconds(1.5f);
        Assert.Empty(fight.All<AlienSelectionPanel>());
        Assert.Equal(1, fight.World.Time.Scale);
        Assert.Equal(1, fight.Fighters.LeftIndex);
        Assert.Equal(0, meter.CurrentValue.Current);
        Assert.False(fight.Glows(door));
        Assert.Equal(1, fight.Abilities.LeftIndex.Current);
    }

    [Fact]
    public void Only_the_alien_that_is_tapped_first_in_the_selection_is_chosen()
    {
        fight.Battle.OpenSelection(isSwap: true);
        fight.RunSeconds(1);
        Choose(2);
        fight.RunSeconds(.1f);
        Choose(1);
        fight.Panel.Cancel();
        fight.RunSeconds(1.5f);
        Assert.Equal(2, fight.Fighters.LeftIndex);
    }

    [Fact]
    public void Taps_that_continue_from_the_dialogue_do_not_choose_an_alien_by_accident()
    {
        // The first tap is on something else, as on a dialogue. In the selection before the fight, taps within 1.1 seconds of the previous tap choose no alien.
        fight.Tap(fight.Health(Side.Left));
        fight.Battle.OpenSelection(isSwap: false);
        fight.RunSeconds(.5f);
        var panel = fight.Panel;
        for (int tap = 0; tap < 2; tap++)
        {
            Choose(2);
            fight.RunSeconds(.3f);
        }
        // No alien is chosen yet.
        Assert.Equal(-1, panel.CachedIndex);
        fight.RunSeconds(1.1f);
        Choose(1);
        Assert.Equal(1, panel.CachedIndex);
    }

    [Fact]
    public void The_swap_door_does_not_open_while_a_chosen_alien_still_waits_to_enter()
    {
        var door = fight.All<VellAlienSwapUI>()[0];
        int swaps = 0;
        fight.Fighters.OnCharacterSwitch += (_, _) => swaps++;
        fight.Battle.OpenSelection(isSwap: true);
        fight.RunSeconds(1);
        // A fighter that was hit stays for a moment before the chosen alien takes its place.
        fight.Battle.Hit(Side.Left);
        Choose(1);
        while (fight.World.Time.Scale == 0) fight.RunSeconds(.02f);
        fight.Battle.SwapMeter.SetValue(fight.Battle.SwapMeter.WholeValue);
        fight.RunSeconds(.1f);
        Assert.Equal(0, fight.Fighters.LeftIndex);
        Assert.False(fight.Glows(door));
        fight.Tap(door);
        Assert.False(fight.Panel.IsOpen);

        fight.RunSeconds(3);
        Assert.Equal(1, fight.Fighters.LeftIndex);
        Assert.Equal(1, swaps);
        Assert.True(fight.Glows(door));
    }

    [Fact]
    public void A_script_can_force_the_choice_of_one_alien_which_then_cannot_be_cancelled()
    {
        var pool = fight.Resolve<AlienSelectionPanel.Pool>();
        // An index beyond the team means its last alien.
        var forceLens = pool.RequestForceSelectionLens(5);
        // An alien's battle cry is the ability that it uses when it enters.
        using var hideLens = pool.RequestHideBattleCryLens();
        fight.Battle.OpenSelection(isSwap: true);
        Assert.Equal([false, false, true], AreChoosable);
        Assert.All(fight.All<AlienSelectionPanelButton>(), static alien => Assert.Equal(0, alien.battleCryUI.Alpha));
        fight.Panel.Cancel();
        fight.RunSeconds(1);
        Assert.Equal(0, fight.World.Time.Scale);

        forceLens.Finish();
        Assert.Equal([false, true, true], AreChoosable);
    }

    [Fact]
    public void A_forced_choice_of_the_alien_that_already_fights_can_be_cancelled()
    {
        using var forceLens = fight.Resolve<AlienSelectionPanel.Pool>().RequestForceSelectionLens(0);
        fight.Battle.OpenSelection(isSwap: true);
        Assert.Equal([false, false, false], AreChoosable);
        fight.RunSeconds(1);
        fight.Panel.Cancel();
        fight.RunSeconds(1.5f);
        Assert.Equal(1, fight.World.Time.Scale);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_selection_shows_the_type_advantage_of_each_alien_over_the_enemy(bool isSwap)
    {
        if (isSwap)
        {
            fight.Battle.SwapMeter.SetValue(fight.Battle.SwapMeter.WholeValue);
            fight.Tap(fight.All<VellAlienSwapUI>()[0]);
        }
        else fight.Battle.OpenSelection(isSwap: false);
        fight.RunSeconds(1);
        // The player's aliens have the types gale, tide and stone, the enemy ember.
        Assert.Equal(["kit/icons/neutral", "kit/icons/advantage", "kit/icons/disadvantage"],
            fight.All<AlienSelectionPanelButton>().Select(alien => alien.advantageImage.Sprite!.Name));
    }

    void Choose(int index) => fight.Tap(fight.All<AlienSelectionPanelButton>()[index]);
}
