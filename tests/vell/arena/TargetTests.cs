using Kestra.Vantrel.Util;
using Vell.Arena;

namespace Vell.Tests.Arena;

public class TargetTests
{
    sealed class Condition : Component, ISelectionCondition
    {
        public DiscernibleList<CombatCharacterInstance> PermissibleCaptureTargets { get; } = new();
        public DiscernibleList<CombatCharacterInstance> PermissibleActiveTargets { get; } = new();
    }

    [Theory]
    [InlineData(TargetSelector.FriendlyState.ThisTork, "left")]
    [InlineData(TargetSelector.FriendlyState.OtherTork, "right")]
    [InlineData(TargetSelector.FriendlyState.Either, "left right")]
    public void Targets_are_those_of_the_chosen_side_while_the_selector_is_on(TargetSelector.FriendlyState side, string expected)
    {
        using var arena = new TestArena();
        var selector = arena.Spawn<TargetSelector>();
        selector.conditionsForCapture.Alignment = selector.conditionsForActiveTargeting.Alignment = side;
        selector.Enabled = false;
        Assert.Empty(selector.CurrentValidTorkTargets.Current);
        selector.Enabled = true;

        Assert.Equal(expected, string.Join(' ', selector.CurrentValidTorkTargets.Current.Select(tork => tork == arena.LeftTork ? "left" : "right")));
        Assert.Equal(expected, string.Join(' ', selector.CurrentValidCharacterTargets.Current.Select(
            leader => leader == arena.Left.CombatTeam.CurrentCombatCharacter ? "left" : "right")));
    }

    [Fact]
    public void A_condition_takes_targets_away_at_once_and_gives_them_back_with_the_next_update()
    {
        using var arena = new TestArena();
        var selector = arena.Spawn<TargetSelector>(logic => logic.Add<Condition>());
        var condition = selector.Get<Condition>()!;
        CombatCharacterInstance[] opponent = [arena.Right.CombatTeam.CurrentCombatCharacter!];
        Assert.Empty(selector.CurrentValidCharacterTargets.Current);
        Assert.Contains(arena.Log, entry => entry.Text.Contains("captured 0 possible targets"));

        condition.PermissibleCaptureTargets.UpdateElements(opponent);
        condition.PermissibleActiveTargets.UpdateElements(opponent);
        Assert.Empty(selector.CurrentValidCharacterTargets.Current);
        selector.RecaptureTargets();
        selector.UpdateTargetList();
        Assert.Equal(opponent, selector.CurrentValidCharacterTargets.Current);
        condition.PermissibleActiveTargets.UpdateElements((CombatCharacterInstance[]?)null);
        Assert.Empty(selector.CurrentValidCharacterTargets.Current);
    }

    [Fact]
    public void Changes_are_dispatched_for_the_two_that_fight()
    {
        using var arena = new TestArena();
        var dispatcher = arena.Spawn<TorkInstanceValuesChangedDispatcher>();
        int dispatched = 0;
        dispatcher.OnDispatch += () => dispatched++;
        var first = arena.LeftTork;
        first.ShiftTork(1);
        arena.RightTork.GetMeter(CombatTorkMeterType.Burst).RemoveValue(1);
        Assert.Equal(2, dispatched);

        arena.Left.CombatTeam.SetCurrentCombatTorkInstance(arena.Left.CombatTeam.TorkInstances[1]);
        first.ShiftTork(1);
        Assert.Equal(3, dispatched);

        dispatcher.Enabled = false;
        arena.LeftTork.ShiftTork(1);
        Assert.Equal(3, dispatched);
        dispatcher.Enabled = true;
        arena.LeftTork.ShiftTork(1);
        Assert.Equal(5, dispatched);
    }
}
