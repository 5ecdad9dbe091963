/*
 * Loads the duel scene into a TestWorld and checks where fighters and shots appear on the screen,
 * frame by frame, while fighters enter, leave or attack. The constructor registers and loads the
 * scene for each test, and Dispose ends the world. Most tests first call WaitUntilFightersStand,
 * because the opening entrance would otherwise disturb the measured positions. They then act
 * through the Duel and step the world, with ShortFrame where movement between single frames
 * matters.
 */
using Vell.App.Debug;
using Vell.Game.Battle;

namespace Vell.Tests.Battle;

public sealed class EntranceTests : IDisposable
{
    /// <summary>The length of a frame on a monitor that shows more frames than there are fixed steps.</summary>
    const double ShortFrame = 1 / 100d;

    readonly TestWorld test = new();
    readonly Duel duel;

    public EntranceTests()
    {
        // The scene must be registered before it can be loaded by its name.
        test.World.Scenes.Register(DuelScene.Definition);
        duel = test.World.Scenes.Load(DuelScene.Name).Find<Duel>()!;
    }

    /// <summary>
    /// Looked up at each use, because a swap puts another controller in this place.
    /// </summary>
    VellCharacterBattleController Enemy => duel.CombatSystem.EnemyCharacterBattleController;

    public void Dispose() => test.Dispose();

    [Fact]
    public void The_first_fighters_are_not_seen_at_their_positions_before_they_drop_in()
    {
        var fighters = duel.Object.Scene!.Container.Resolve<VellCharacterBattleManager>();
        while (fighters.GetActiveForSide(Side.Left) is not { IsActiveAndEnabled: true }) test.Step();

        // When it becomes active, it is still high above the ground.
        var newFighter = fighters.GetActiveForSide(Side.Left)!;
        // Even the lowest point of the drawn fighter must be more than 200 pixels above its
        // position.
        Assert.True(newFighter.SkeletalAnimation.Bounds.Min.Y > newFighter.Transform.Position.Y + BattleLine.FromPixels(200));
    }

    [Fact]
    public void A_swapped_in_enemy_runs_in_and_is_not_seen_at_its_position_before()
    {
        WaitUntilFightersStand();
        duel.ChooseAlien(Side.Right, 1);
        // A single step, to catch the first frame in which the new enemy could be seen.
        test.Step();

        // A negative shift draws it further away from the opponent than its position.
        var picture = Enemy.Get<FighterPicture>()!;
        Assert.True(picture.Shift < BattleLine.FromPixels(-300));
        test.RunSeconds(2);
        Assert.True(picture.Shift > BattleLine.FromPixels(-1));
    }

    [Fact]
    public void A_swapped_out_enemy_stays_completely_outside_the_screen()
    {
        WaitUntilFightersStand();
        var oldEnemies = new List<VellCharacterBattleController>();
        for (int i = 1; i < duel.Aliens.Count; i++)
        {
            // Must come before the swap, after which Enemy is the newcomer.
            oldEnemies.Add(Enemy);
            duel.ChooseAlien(Side.Right, i);
            test.RunSeconds(3);
        }
        // Checks several frames, because the wings of these enemies still move.
        for (int i = 0; i < 60; i++, test.Step())
            Assert.All(oldEnemies, static fighter => Assert.True(fighter.SkeletalAnimation.Bounds.Min.X > BattleLine.FromPixels(ScreenInfo.CanvasWidth / 2)));
    }

    [Theory]
    [InlineData("EmberToss", false)]
    [InlineData("EmberToss", true)]
    [InlineData("Rockfall", false)]
    [InlineData("Rockfall", true)]
    public void A_shot_does_not_jump_when_the_enemy_is_swapped_or_reflects_it(string ability, bool isReflected)
    {
        WaitUntilFightersStand();
        // The first enemy now waits outside the screen.
        duel.ChooseAlien(Side.Right, 1);
        test.RunSeconds(5);
        // Without a reflection this is null, which using accepts. Otherwise the lens stays open
        // until the test ends.
        using var reflection = isReflected ? Enemy.ReflectingLensManager.CreateLens() : null;
        duel.UseAbility(Side.Left, duel.Abilities.First(shot => shot.AssetName == ability));
        ShotPicture? shot;
        while ((shot = duel.Object.Scene!.Find<ShotPicture>()) == null) test.Step();
        // Lets the shot get under way, so that the swap changes its target in mid-flight.
        test.RunSeconds(.15);
        if (!isReflected) duel.ChooseAlien(Side.Right, 0);
        for (var previousPosition = shot.Transform.Position; shot.IsAlive(); previousPosition = shot.Transform.Position)
        {
            test.Step(seconds: ShortFrame);
            // The step may have ended the shot, so it is checked again before its position is
            // read. At most 70 pixels in a hundredth of a second allows for fast flight but not
            // for a leap to another fighter.
            if (shot.IsAlive()) Assert.InRange(Vector3.Distance(shot.Transform.Position, previousPosition), 0, BattleLine.FromPixels(70));
        }
    }

    [Fact]
    public void Shots_and_running_fighters_move_evenly_on_a_monitor_with_more_frames_than_fixed_steps()
    {
        WaitUntilFightersStand();
        // The enemy's attack makes it run, which gives the second movement to measure beside the
        // shot.
        duel.UseAbility(Side.Right, duel.Abilities.First(static attack => attack.AssetName == "HeadFirst"));
        duel.UseAbility(Side.Left, duel.Abilities.First(static shot => shot.AssetName == "EmberToss"));
        ShotPicture? shot;
        while ((shot = duel.Object.Scene!.Find<ShotPicture>()) == null) test.Step();
        test.RunSeconds(.1, ShortFrame);
        // The two are measured one after the other, each over 10 frames or .12 seconds, so both
        // must still be moving by then.
        foreach (var getX in (Func<float>[])[() => shot.Transform.Position.X, () => Enemy.Get<FighterPicture>()!.Feet.X])
        {
            var movements = new List<float>();
            for (int i = 0; i < 10; i++)
            {
                float x = getX();
                // Two frames take longer than a fixed step.
                double seconds = i is 5 or 6 ? ShortFrame * 2 : ShortFrame;
                test.Step(seconds: seconds);
                // Dividing by the frame's length makes long and short frames comparable: twice the
                // distance in twice the time is the same speed.
                movements.Add((float)(MathF.Abs(getX() - x) / seconds));
            }
            // If positions changed only on fixed steps, some short frames would show no movement
            // and the minimum would be 0.
            Assert.True(movements.Min() > movements.Max() / 2);
        }
    }

    void WaitUntilFightersStand()
    {
        while (!duel.HasBegun) test.Step();
        // The fight has begun, but the fighters still need time to finish their entrance.
        test.RunSeconds(5);
    }
}
