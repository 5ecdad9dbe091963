using Vell.App.Debug;
using Vell.Game.Battle;

namespace Vell.Tests.Battle;

public sealed class EntranceTests : IDisposable
{
    readonly TestWorld test = new();
    readonly Duel duel;

    public EntranceTests()
    {
        test.World.Scenes.Register(DuelScene.Definition);
        duel = test.World.Scenes.Load(DuelScene.Name).Find<Duel>()!;
    }

    VellCharacterBattleController Enemy => duel.CombatSystem.EnemyCharacterBattleController;

    public void Dispose() => test.Dispose();

    [Fact]
    public void The_first_fighters_are_never_seen_at_home_before_they_drop_in()
    {
        var fighters = duel.Object.Scene!.Container.Resolve<VellCharacterBattleManager>();
        while (fighters.GetActiveForSide(Side.Left) is not { IsActiveAndEnabled: true }) test.Step();

        var newcomer = fighters.GetActiveForSide(Side.Left)!;
        Assert.True(newcomer.SkeletalAnimation.Bounds.Min.Y > newcomer.Transform.Position.Y + BattleLine.FromPixels(200));
    }

    [Fact]
    public void An_enemy_who_takes_over_runs_in_and_is_never_seen_at_home_before()
    {
        Begin();
        duel.Choose(Side.Right, 1);
        test.Step();

        var newcomer = Enemy.Get<FighterPicture>()!;
        Assert.True(newcomer.Shift < BattleLine.FromPixels(-300));
        test.Seconds(2);
        Assert.True(newcomer.Shift > BattleLine.FromPixels(-1));
    }

    [Fact]
    public void Nothing_is_seen_any_more_of_an_enemy_who_has_left()
    {
        Begin();
        var gone = new List<VellCharacterBattleController>();
        for (int i = 1; i < duel.Aliens.Count; i++)
        {
            gone.Add(Enemy);
            duel.Choose(Side.Right, i);
            test.Seconds(3);
        }
        // Their wings still move.
        for (int i = 0; i < 60; i++, test.Step())
            Assert.All(gone, static fighter => Assert.True(fighter.SkeletalAnimation.Bounds.Min.X > BattleLine.FromPixels(ScreenInfo.CanvasWidth / 2)));
    }

    [Theory]
    [InlineData("EmberToss", false)]
    [InlineData("EmberToss", true)]
    [InlineData("Rockfall", false)]
    [InlineData("Rockfall", true)]
    public void A_shot_leaps_neither_when_another_enemy_takes_over_nor_when_it_is_sent_back(string ability, bool isReflected)
    {
        Begin();
        // From now on the first enemy waits outside.
        duel.Choose(Side.Right, 1);
        test.Seconds(5);
        using var mirror = isReflected ? Enemy.ReflectingLensManager.CreateLens() : null;
        duel.Use(Side.Left, duel.Abilities.First(shot => shot.AssetName == ability));
        ShotPicture? shot;
        while ((shot = duel.Object.Scene!.Find<ShotPicture>()) == null) test.Step();
        test.Seconds(.15);
        if (!isReflected) duel.Choose(Side.Right, 0);
        for (var last = shot.Transform.Position; shot.IsAlive(); last = shot.Transform.Position)
        {
            test.Step();
            if (shot.IsAlive()) Assert.InRange(Vector3.Distance(shot.Transform.Position, last), 0, BattleLine.FromPixels(70));
        }
    }

    void Begin()
    {
        while (!duel.HasBegun) test.Step();
        test.Seconds(5);
    }
}
