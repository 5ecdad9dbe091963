/*
 * Checks whom a TargetSelector aims at and which aliens a TorkInstanceValuesChangedDispatcher
 * listens to. A selector works in two stages: it captures possible targets and then keeps those
 * that are active, and TestCondition lets a test control each stage. The tests change a condition,
 * the Enabled state or the current alien, and then read the target lists or a count of dispatches.
 * The counts add up over a whole test, so the order of its steps matters.
 */
using Kestra.Vantrel.Util;
using Vell.Arena;

namespace Vell.Tests.Arena;

public class TargetTests
{
    /// <summary>
    /// Permits only the targets that the test chooses, none at first. A target selector first captures all possible targets; the active ones among
    /// them are its targets at the moment.
    /// </summary>
    sealed class TestCondition : Component, ISelectionCondition
    {
        /// <summary>
        /// Both lists start empty, so a selector with this condition has no targets until the test
        /// fills them.
        /// </summary>
        public DiscernibleList<CombatCharacterInstance> PermissibleCaptureTargets { get; } = new();
        public DiscernibleList<CombatCharacterInstance> PermissibleActiveTargets { get; } = new();
    }

    [Theory]
    [InlineData(TargetSelector.FriendlyState.ThisTork, "left")]
    [InlineData(TargetSelector.FriendlyState.OtherTork, "right")]
    [InlineData(TargetSelector.FriendlyState.Either, "left right")]
    public void A_target_selector_returns_the_fighters_of_its_side_only_while_it_is_enabled(TargetSelector.FriendlyState side, string expectedSides)
    {
        using var arena = new TestArena();
        var selector = arena.Spawn<TargetSelector>();
        // A fighter must pass both stages, so both get the same side.
        selector.conditionsForCapture.Alignment = selector.conditionsForActiveTargeting.Alignment = side;
        selector.Enabled = false;
        Assert.Empty(selector.CurrentValidTorkTargets.Current);
        // Enabling is enough to fill the lists by the new side. No explicit capture or update is
        // needed.
        selector.Enabled = true;

        // The order counts as well: for Either, the left fighter comes first.
        Assert.Equal(expectedSides, string.Join(' ', selector.CurrentValidTorkTargets.Current.Select(tork => tork == arena.LeftTork ? "left" : "right")));
        Assert.Equal(expectedSides, string.Join(' ', selector.CurrentValidCharacterTargets.Current.Select(
            leader => leader == arena.Left.CombatTeam.CurrentCombatCharacter ? "left" : "right")));
    }

    [Fact]
    public void Targets_excluded_by_a_condition_disappear_at_once_and_return_with_the_next_update()
    {
        using var arena = new TestArena();
        var selector = arena.Spawn<TargetSelector>(logic => logic.Add<TestCondition>());
        var condition = selector.Get<TestCondition>()!;
        CombatCharacterInstance[] opponent = [arena.Right.CombatTeam.CurrentCombatCharacter!];
        Assert.Empty(selector.CurrentValidCharacterTargets.Current);
        Assert.Contains(arena.Log, entry => entry.Text.Contains("captured 0 possible targets"));

        condition.PermissibleCaptureTargets.UpdateElements(opponent);
        condition.PermissibleActiveTargets.UpdateElements(opponent);
        // Permitting a target doesn't add it yet, because it still has to be captured.
        Assert.Empty(selector.CurrentValidCharacterTargets.Current);
        // Capturing comes first, because the update chooses only among captured targets.
        selector.RecaptureTargets();
        selector.UpdateTargetList();
        Assert.Equal(opponent, selector.CurrentValidCharacterTargets.Current);
        // The cast gives the null argument a type, and the call empties the list. No update
        // follows, since an excluded target has to vanish by itself.
        condition.PermissibleActiveTargets.UpdateElements((CombatCharacterInstance[]?)null);
        Assert.Empty(selector.CurrentValidCharacterTargets.Current);
    }

    [Fact]
    public void Value_changes_are_dispatched_only_for_the_two_aliens_that_fight()
    {
        using var arena = new TestArena();
        var dispatcher = arena.Spawn<TorkInstanceValuesChangedDispatcher>();
        int dispatchCount = 0;
        dispatcher.OnDispatch += () => dispatchCount++;
        // Kept in a variable because LeftTork refers to another alien once the current one is
        // replaced.
        var firstAlien = arena.LeftTork;
        // Moves the alien one step away from the centre.
        firstAlien.ShiftTork(1);
        // Lowers the opponent's health.
        arena.RightTork.GetMeter(CombatTorkMeterType.Burst).RemoveValue(1);
        // One for the move and one for the health, so both sides are observed.
        Assert.Equal(2, dispatchCount);

        // The change of the alien counts itself, but its predecessor no longer does.
        arena.Left.CombatTeam.SetCurrentCombatTorkInstance(arena.Left.CombatTeam.TorkInstances[1]);
        firstAlien.ShiftTork(1);
        // Two from before and one for the replacement. The move of the replaced alien adds
        // nothing.
        Assert.Equal(3, dispatchCount);

        dispatcher.Enabled = false;
        arena.LeftTork.ShiftTork(1);
        // The move made while the dispatcher was disabled isn't counted.
        Assert.Equal(3, dispatchCount);
        // Enabling it counts, too.
        dispatcher.Enabled = true;
        arena.LeftTork.ShiftTork(1);
        // Three from before, one for enabling and one for the move. The move missed in between
        // isn't made up for.
        Assert.Equal(5, dispatchCount);
    }
}
