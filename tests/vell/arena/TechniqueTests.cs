/*
 * Checks when a technique can be used and when its logic runs. Both tests replace the left alien's
 * techniques by one with known settings and charge it through the group. The first then asks the
 * group to configure itself for a moment of the match, and the second runs the technique while a
 * lock holds abilities back, which separates its use from its effect.
 */
using Vell.Arena;

namespace Vell.Tests.Arena;

public class TechniqueTests
{
    /// <summary>
    /// The moments are "prematch", before the board opens, "match", while it is open, and "pre" and "post", before and after an attack of the
    /// technique's alien. The technique needs a charge of 10.
    /// </summary>
    [Theory]
    [InlineData(UsageTurn.Any, false, "pre", 10, true)]
    [InlineData(UsageTurn.Any, false, "pre", 9, false)]
    [InlineData(UsageTurn.Any, false, "post", 10, false)]
    [InlineData(UsageTurn.Any, false, "match", 10, false)]
    [InlineData(UsageTurn.Any, false, "prematch", 10, false)]
    [InlineData(UsageTurn.Any, true, "prematch", 10, true)]
    [InlineData(UsageTurn.Any, true, "pre", 10, false)]
    [InlineData(UsageTurn.Self, false, "pre", 10, true)]
    [InlineData(UsageTurn.Opponent, false, "pre", 10, false)]
    public void A_technique_is_usable_only_when_it_is_charged_and_its_usage_rules_allow_it(
        UsageTurn turn, bool replacesMatchPhase, string moment, int charge, bool isExpectedUsable)
    {
        using var arena = new TestArena();
        var group = arena.LeftTork.CombatAbilityGroup;
        // Replaces the alien's techniques by a single one.
        group.Clear();
        // No colour is set, so the blue charge below has to fill a technique of the default
        // colour.
        group.AddEquipment(new()
        {
            ChargeAmount = 10,
            Usage = new() { usageTurn = turn, ReplacesMatchPhase = replacesMatchPhase, torkSequenceType = TorkSequenceType.TorkAttack },
        });
        group.Charge(TileColor.blue, charge);

        // Only the second of the two attacks has the type that the technique requires. A check of
        // the first one alone would make the expected "pre" case with a charge of 10 fail.
        bool isAnyUsable = moment switch
        {
            "prematch" => group.ConfigurePreMatchPhase(),
            "match" => group.ConfigureMatchPhase(),
            _ => group.Configure(new(moment == "pre" ? AttackSequenceState.PreAttack : AttackSequenceState.PostAttack, arena.LeftTork,
                arena.RightTork, [new(TorkSequenceType.BaseBurst, tiles: 3, extraInfo: null), new(TorkSequenceType.TorkAttack, tiles: 3, extraInfo: null)])),
        };

        // With a single technique, the group's answer and the technique's own state must agree.
        Assert.Equal(isExpectedUsable, isAnyUsable);
        Assert.Equal(isExpectedUsable, group.CombatAbilities[0].Usable.Current);
    }

    [Fact]
    public void A_used_technique_waits_until_abilities_may_run_and_then_runs_for_its_alien()
    {
        using var arena = new TestArena();
        var group = arena.LeftTork.CombatAbilityGroup;
        group.Clear();
        group.AddEquipment(new() { ChargeAmount = 4, AbilityLogic = new(TestArena.Logic) });
        group.Charge(TileColor.blue, 4);
        var abilities = arena.Container.Resolve<AbilityProcessor>();
        // Taken before the technique is used, as its logic could otherwise run before the checks.
        var abilityLock = abilities.RequestDeactiveAbilityLens();

        group.CombatAbilities[0].RunAbility();
        var logic = arena.Left.Object.GetInChildren<ArenaProbe>()!;
        // The charge is spent on use, from 4 to 0, although the logic has only been spawned and
        // not yet called.
        Assert.Equal(0, group.CombatAbilities[0].Meter.CurrentValue.Current);
        Assert.True(abilities.HasAbilities);
        Assert.Empty(logic.Calls);

        abilityLock.Finish();
        // Releasing the lock isn't enough: the waiting ability runs in a frame.
        arena.Step();
        Assert.False(abilities.HasAbilities);
        Assert.Same(arena.LeftTork, logic.Tork);
        // Single proves that the logic ran once. Its argument must give access to the service that
        // controls the bout.
        Assert.True(Assert.Single(logic.Calls)!.TryResolve<IBoutControlService>(out _));
    }
}
