using Vell.Game.BattleUi;
using Vell.Game.Menu;

namespace Vell.Tests.BattleUi;

public sealed class AlienSelectionTests : IDisposable
{
    readonly HudFight fight = new();

    public void Dispose() => fight.Dispose();

    bool[] Choices => [.. fight.All<AlienSelectionPanelButton>().Select(alien => alien.button.Interactable)];

    [Fact]
    public void The_full_swap_door_stops_the_fight_until_an_alien_is_chosen_or_the_choice_is_cancelled()
    {
        var door = fight.All<VellAlienSwapUI>()[0];
        fight.Tap(door);
        Assert.Empty(fight.All<AlienSelectionPanel>());

        var meter = fight.Abilities.SwapMeter;
        meter.AddValue(meter.WholeValue * 2);
        fight.Tap(door);
        fight.Seconds(1);
        Assert.Equal(0, fight.World.Time.Scale);
        Assert.Equal([false, true, true], Choices);

        fight.Press(Key.Escape);
        fight.Press(Key.Escape);
        fight.Panel.Cancel();
        fight.Seconds(1.5f);
        Assert.Empty(fight.All<AlienSelectionPanel>());
        Assert.True(fight.Resolve<PausePanel>().ModalFullyClosed.Current);
        Assert.Equal((1, 0, true), (fight.World.Time.Scale, fight.Fighters.LeftIndex, fight.Glows(door)));

        fight.Tap(door);
        fight.Seconds(1);
        Choose(1);
        fight.Seconds(1.5f);
        Assert.Empty(fight.All<AlienSelectionPanel>());
        Assert.Equal((1, 1, 0, false),
            (fight.World.Time.Scale, fight.Fighters.LeftIndex, meter.CurrentValue.Current, fight.Glows(door)));
        Assert.Equal(1, fight.Abilities.LeftIndex.Current);
    }

    [Fact]
    public void Only_the_alien_that_is_tapped_first_in_the_selection_is_chosen()
    {
        fight.Battle.OpenSelection(isSwap: true);
        fight.Seconds(1);
        Choose(2);
        fight.Seconds(.1f);
        Choose(1);
        fight.Panel.Cancel();
        fight.Seconds(1.5f);
        Assert.Equal(2, fight.Fighters.LeftIndex);
    }

    [Fact]
    public void Taps_that_continue_from_the_dialogue_do_not_choose_the_first_alien_by_accident()
    {
        fight.Tap(fight.Health(Side.Left));
        fight.Battle.OpenSelection(isSwap: false);
        fight.Seconds(.5f);
        var panel = fight.Panel;
        for (int tap = 0; tap < 2; tap++)
        {
            Choose(2);
            fight.Seconds(.3f);
        }
        Assert.Equal(-1, panel.CachedIndex);
        fight.Seconds(1.1f);
        Choose(1);
        Assert.Equal(1, panel.CachedIndex);
    }

    [Fact]
    public void The_swap_door_does_not_open_while_a_chosen_alien_still_waits_to_enter()
    {
        var door = fight.All<VellAlienSwapUI>()[0];
        int changes = 0;
        fight.Fighters.OnCharacterSwitch += (_, _) => changes++;
        fight.Battle.OpenSelection(isSwap: true);
        fight.Seconds(1);
        fight.Battle.Hit(Side.Left);
        Choose(1);
        while (fight.World.Time.Scale == 0) fight.Seconds(.02f);
        fight.Battle.SwapMeter.SetValue(fight.Battle.SwapMeter.WholeValue);
        fight.Seconds(.1f);
        Assert.Equal((0, false), (fight.Fighters.LeftIndex, fight.Glows(door)));
        fight.Tap(door);
        Assert.False(fight.Panel.IsOpen);

        fight.Seconds(3);
        Assert.Equal((1, 1, true), (fight.Fighters.LeftIndex, changes, fight.Glows(door)));
    }

    [Fact]
    public void A_script_can_force_the_choice_of_one_alien_which_then_cannot_be_cancelled()
    {
        var pool = fight.Resolve<AlienSelectionPanel.Pool>();
        // An index beyond the team means its last alien.
        var forceLens = pool.RequestForceSelectionLens(5);
        using var hideLens = pool.RequestHideBattleCryLens();
        fight.Battle.OpenSelection(isSwap: true);
        Assert.Equal([false, false, true], Choices);
        Assert.All(fight.All<AlienSelectionPanelButton>(), static alien => Assert.Equal(0, alien.battleCryUI.Alpha));
        fight.Panel.Cancel();
        fight.Seconds(1);
        Assert.Equal(0, fight.World.Time.Scale);

        forceLens.Finish();
        Assert.Equal([false, true, true], Choices);
    }

    [Fact]
    public void A_forced_choice_of_the_alien_that_already_fights_can_be_cancelled()
    {
        using var forceLens = fight.Resolve<AlienSelectionPanel.Pool>().RequestForceSelectionLens(0);
        fight.Battle.OpenSelection(isSwap: true);
        Assert.Equal([false, false, false], Choices);
        fight.Seconds(1);
        fight.Panel.Cancel();
        fight.Seconds(1.5f);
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
        fight.Seconds(1);
        Assert.Equal(["kit/icons/neutral", "kit/icons/advantage", "kit/icons/disadvantage"],
            fight.All<AlienSelectionPanelButton>().Select(alien => alien.advantageImage.Sprite!.Name));
    }

    void Choose(int index) => fight.Tap(fight.All<AlienSelectionPanelButton>()[index]);
}
