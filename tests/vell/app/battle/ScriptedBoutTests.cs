using Kestra.Vantrel.Dialog;
using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Vell.App;
using Vell.App.Debug;
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Game.Board;
using Vell.Game.Menu;

namespace Vell.Tests.App;

public class ScriptedBoutTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_darkness_in_LastBeacon_ends_whether_or_not_the_player_carries_the_light(bool carriesLight)
    {
        // The board darkens when the opponent has less than 70 % of its health. The player can then drag a light along three cells, which hurts the
        // opponent. Otherwise, the darkness ends after 12 seconds.
        using var game = StartBout("LastBeacon");
        var health = game.Resolve<VellCombatSystem>().RightTeamFacade.CombatTeam.TeamHealth;
        health.SetValue((int)(health.WholeValue * .69f));
        var overlay = game.Resolve<OverlayGrid>();
        game.Until(() => overlay.canvasGroup.Alpha == 1);
        game.Robot.IsPlaying = false;
        game.Step(30);
        int attackCount = 0, healthBefore = health.CurrentValue.Current;
        game.Resolve<VellAbilityManager>().OnAbilityUse += (side, _, _) => attackCount += side == Side.Right ? 1 : 0;

        if (carriesLight) game.Do(game.Robot.Drag([PositionOf(column: 1), PositionOf(column: 2), PositionOf(column: 3)]));
        game.Until(() => overlay.canvasGroup.Alpha == 0, seconds: carriesLight ? 1 : 12);
        Assert.Equal(carriesLight, health.CurrentValue.Current < healthBefore);
        Assert.Equal(0, attackCount);
        // The other cells are no longer locked, and the opponent attacks again.
        Assert.True(game.Resolve<MatchGridManager>().Get<GridBehaviour>()!.GetCell(6, 5)!.CanUserMove());
        game.Until(() => attackCount > 0);

        Vector2 PositionOf(int column)
        {
            var position = game.Resolve<IGridInfo>().GetCellScreenLocation(new(column, 2), CellScreenPositionLocation.Center);
            return new(position.X, position.Y);
        }
    }

    [Fact]
    public void Each_darkness_in_LightsOut_ends_after_three_taps_whatever_was_tapped_before()
    {
        using var game = StartBout("LightsOut");
        var health = game.Resolve<VellCombatSystem>().RightTeamFacade.CombatTeam.TeamHealth;
        var darkness = game.Resolve<TileDarkenManager>();
        // The opponent makes the blue tiles dark and useless when its health falls below 75 %, and again below 40 %. CachedTags are the tags of dark tiles.
        foreach (float share in new[] { .7f, .35f })
        {
            game.Robot.IsPlaying = true;
            health.SetValue((int)(health.WholeValue * share));
            game.Until(() => darkness.CachedTags.Count > 0);
            game.Robot.IsPlaying = false;
            game.Step(30);
            var board = game.Resolve<MatchGridManager>();
            var blueTiles = board.Object.GetAllInChildren<MatchTile>().Where(static tile => tile.HasTag(TileTags.blueCharge)).Take(3).ToList();
            blueTiles.ForEach(static tile => tile.TapTile());
            Assert.Empty(darkness.CachedTags);
            // A surplus tap, which must not upset the count for the next darkness.
            blueTiles[0].TapTile();
        }
    }

    [Fact]
    public void A_tap_on_a_sleeping_bud_shows_its_dream()
    {
        using var game = StartBout("SleepyBuds");
        // Waits until the opponent's speech is over.
        game.Until(() => game.Robot.DialogueBox != null);
        game.Until(() => game.Robot.DialogueBox == null);
        game.Robot.IsPlaying = false;
        game.Step(90);
        // Only buds have an animator.
        var bud = game.Resolve<MatchGridManager>().Object.GetAllInChildren<MatchTile>().First(static tile => tile.animator != null);
        var dream = bud.Look!.body.Transform.Find("Dream")!.Get<SpriteRenderer>()!;
        Assert.Equal(0, dream.Color.A);
        var position = game.Resolve<MatchCameraProvider>().TileCamera.WorldToScreen(bud.Transform.Position);
        game.Fingers.Down(new(position.X, position.Y));
        game.Step(2);
        game.Fingers.Up(new(position.X, position.Y));
        game.Until(() => dream.Color.A == 1, seconds: 2);
    }

    [Fact]
    public void The_light_of_a_hot_temper_starts_at_most_half_visible()
    {
        using var game = StartBout("HotTemper");
        EnragePicture? temper = null;
        game.Until(() => (temper = game.World.Scenes.Find<EnragePicture>()) != null);
        Assert.InRange(temper!.light.Color.A, 0, .5f);
    }

    /// <summary>If the lesson came later, the player could already have used the door, and would be told to tap an empty one.</summary>
    [Fact]
    public void The_lesson_about_the_full_swap_door_is_spoken_as_soon_as_it_is_triggered()
    {
        using var game = StartBout("SecondBout");
        // Keeps the robot from using the door.
        using var doorLock = game.Resolve<BattleHUD>().RequestBattleHUDPieceLens(new() { disableAlienSwitchDoor = true });
        var (board, dialogue, swapMeter) = (game.Resolve<IGridInfo>().GridEvents, game.Resolve<DialogQueue>(), game.Resolve<VellAbilityManager>().SwapMeter);
        game.Until(() => !board.BoardIsSettled);
        swapMeter.SetValue(swapMeter.WholeValue);
        game.Until(() => dialogue.HasPending || dialogue.IsVisible.Current);
        Assert.True(dialogue.IsVisible.Current);
    }

    [Fact]
    public void When_the_first_bout_is_repeated_the_pause_button_and_the_swap_door_are_shown()
    {
        using var game = StartBout("FirstBout", wasWonBefore: true);
        var hud = game.Resolve<BattleHUD>();
        Assert.False(hud.GetPauseHidden() || hud.GetAlienSwitchDoorHidden());
    }

    /// <summary>
    /// At random moments, even during speeches, the player pauses, resizes the window, puts a finger anywhere, changes aliens and hurts the
    /// opponent. The test ends with the result panel or when the player has left the battle.
    /// </summary>
    [Theory]
    [InlineData("LightsOut")]
    [InlineData("RoundAndRound")]
    [InlineData("HotTemper")]
    [InlineData("SleepyBuds")]
    [InlineData("MarketDay")]
    [InlineData("LastBeacon")]
    public void Every_bout_with_rules_of_its_own_ends_despite_random_pauses_resizes_and_touches(string bout)
    {
        using var game = StartBout(bout);
        var random = new Random(bout.Length);
        var health = game.Resolve<VellCombatSystem>().RightTeamFacade.CombatTeam.TeamHealth;
        var (abilities, pause) = (game.Resolve<VellAbilityManager>(), game.Resolve<PausePanel>());
        bool isTouching = false, leavesBattle = false;
        game.Until(() => game.World.Scenes.Find(BattleScene.Name) is not { HasServices: true } battle || Act(battle), seconds: 400);

        // Sometimes does one of these things in a frame. Returns whether the battle has ended.
        bool Act(Scene battle)
        {
            if (battle.Find<BattleResultPanel>(includeInactive: false) != null) return true;
            if (!pause.ModalFullyClosed.Current)
            {
                if (leavesBattle) pause.ReturnToMenu();
                else if (random.Next(20) == 0) game.Press(Key.Escape);
                return false;
            }
            // Each number comes up about every ten seconds.
            switch (random.Next(300))
            {
                case 0 or 1:
                    game.Press(Key.Escape);
                    leavesBattle = random.Next(12) == 0;
                    break;
                case 2:
                    game.World.Screen = new(random.Next(400, 1400), random.Next(500, 1400));
                    break;
                case < 6:
                    if (isTouching) game.Fingers.Up(GetRandomPosition());
                    else game.Fingers.Down(GetRandomPosition());
                    isTouching = !isTouching;
                    break;
                case 6:
                    abilities.SwapMeter.AddValue(abilities.SwapMeter.WholeValue);
                    break;
                case 7 or 8:
                    health.RemoveValue(health.WholeValue / 8);
                    break;
            }
            return false;
        }

        Vector2 GetRandomPosition() => new(random.Next((int)game.World.Screen.Width), random.Next((int)game.World.Screen.Height));
    }

    /// <summary>Starts the given bout and returns once the fight has begun. The robot plays on.</summary>
    static TestGame StartBout(string bout, bool wasWonBefore = false)
    {
        var game = new TestGame(prepare: services => TrialBout.Find(World.Current.Resources, bout).MakeNextBattle(services).HasBeatenBefore = wasWonBefore);
        game.Robot.IsPlaying = true;
        game.Until(() => game.Resolve<VellCombatSystem>().CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
        return game;
    }
}
