/*
 * Checks the white flash of fighters that are hit. StartDuel loads the duel scene into a fresh
 * TestWorld and steps it until the fight is under way. The tests then deal damage through the
 * combat system and ask IsWhite about the material of the fighter that is active on a side.
 */
using Kestra.Vantrel.Util;
using Vell.App.Debug;
using Vell.Game.Battle;

namespace Vell.Tests.Battle;

public sealed class FlashTests
{
    [Fact]
    public void Fighters_who_hit_each_other_quickly_flash_white_at_most_three_times_per_second()
    {
        using var test = new TestWorld();
        var duel = StartDuel(test);
        int flashes = 0;
        // Ten hits within one second.
        for (int blow = 0; blow < 10; blow++)
        {
            var side = blow % 2 == 0 ? Side.Left : Side.Right;
            duel.CombatSystem.TakeDamage(side, 1, animate: false);
            // Sampled before time moves on. The count covers both sides together, so at most three
            // of the ten blows may flash.
            if (IsWhite(duel, side)) flashes++;
            test.RunSeconds(.1);
        }
        Assert.InRange(flashes, 1, 3);
    }

    [Fact]
    public void A_swapped_out_fighter_loses_its_flash_and_the_next_one_does_not_flash_at_once()
    {
        using var test = new TestWorld();
        var duel = StartDuel(test);
        var fighters = duel.Object.Scene!.Container.Resolve<VellCharacterBattleManager>();
        duel.CombatSystem.TakeDamage(Side.Left, 1, animate: false);
        Assert.True(IsWhite(duel, Side.Left));

        duel.StartRoutine(fighters.ChangeActiveForSide(Side.Left, 1, queued: false));
        test.Step();
        duel.CombatSystem.TakeDamage(Side.Left, 1, animate: false);
        Assert.False(IsWhite(duel, Side.Left));

        // No time is stepped between this swap and the check, so the flash must have been removed
        // by the swap and not by its own end.
        duel.StartRoutine(fighters.ChangeActiveForSide(Side.Left, 0, queued: false));
        Assert.False(IsWhite(duel, Side.Left));
    }

    [Fact]
    public void A_flash_also_ends_while_the_game_is_paused()
    {
        using var test = new TestWorld();
        var duel = StartDuel(test);
        duel.CombatSystem.TakeDamage(Side.Left, 1, animate: false);
        duel.Object.Scene!.Container.Resolve<IPauseGameService>().PauseGame();
        test.RunSeconds(.2);
        Assert.False(IsWhite(duel, Side.Left));
    }

    static Duel StartDuel(TestWorld test)
    {
        test.World.Scenes.Register(DuelScene.Definition);
        var duel = test.World.Scenes.Load(DuelScene.Name).Find<Duel>()!;
        while (!duel.HasBegun) test.Step();
        test.RunSeconds(5);
        return duel;
    }

    /// <summary>
    /// Counts any material other than the default one as white. The side must have an active
    /// fighter.
    /// </summary>
    static bool IsWhite(Duel duel, Side side) =>
        duel.CombatSystem.GetCharacterControllerForSide(side)!.SkeletalAnimation.Material != Material.Default;
}
