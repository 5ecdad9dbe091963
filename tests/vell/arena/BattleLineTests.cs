using Vell.Arena;

namespace Vell.Tests.Arena;

public class BattleLineTests : IDisposable
{
    readonly World world = new(new ManualClock());
    readonly Transform left, right;
    readonly TorkBattleLine line;

    public BattleLineTests()
    {
        var scene = world.Scenes.CreateEmpty("Ring");
        (left, right) = (scene.Create("Left").Transform, scene.Create("Right").Transform);
        var container = new Container();
        container.Bind<StadiumFloor>().Single();
        line = container.Instantiator.AddComponent<TorkBattleLine>(scene.Create("Line"));
        (line.LeftTorkContainer, line.RightTorkContainer) = (left, right);
    }

    public void Dispose() => world.Dispose();

    /// <summary>
    /// The expected values are horizontal distances from the middle of the bowl, whose rim is at 28.28. The offsets of the aliens, and the up to 10 units
    /// that they keep between each other, are measured along the curved surface. An offset of the ellipse makes the bowl wider on both sides.
    /// "left to the right" moves the left alien to the right one, because a new lens multiplies their distance by 0 until its data is set.
    /// </summary>
    [Theory]
    [InlineData("", -28.28, 28.28)]
    [InlineData("both to the middle", -4.98, 4.98)]
    [InlineData("left to the right", 20.65, 28.28)]
    [InlineData("left far out", -28.28, 28.28)]
    [InlineData("right inwards", -28.28, 18.9)]
    [InlineData("a bowl with an offset", -30.28, 30.28)]
    public void Aliens_stand_opposite_each_other_and_lenses_never_move_them_past_each_other(string lenses, double expectedLeft, double expectedRight)
    {
        if (lenses == "both to the middle")
            foreach (bool isLeft in (bool[])[true, false]) line.CreateArcLengthScaleLens(isLeft).SetData(.5f);
        if (lenses == "left to the right") line.CreateMultiplyLens(isLeft: true);
        if (lenses == "left far out") line.CreateOffsetLens(isLeft: true).PositionOffset = 100;
        if (lenses == "right inwards") line.CreateOffsetLens(isLeft: false).PositionOffset = -12;
        if (lenses == "a bowl with an offset") line.EllipseOffset = new(2, 5);
        line.RunUpdate(deltaTime: 0);
        Assert.Equal((expectedLeft, expectedRight), (Math.Round(left.Position.X, 2), Math.Round(right.Position.X, 2)));
    }

    [Fact]
    public void Aliens_circle_on_the_surface_of_the_bowl_and_a_path_lens_flattens_their_circle()
    {
        // In a second, the aliens circle by 90 degrees, and their path itself turns by 2 degrees.
        line.RunUpdate(deltaTime: 1);
        Assert.Equal(1, Math.Round(MathF.Abs(right.Position.X), 0));
        Assert.Equal(28.27, Math.Round(MathF.Abs(right.Position.Z), 2));
        Assert.Equal(StadiumFloor.HeightAt(right.Position), right.Position.Y);
        Assert.InRange(right.Position.Y, 1, StadiumFloor.LipHeight);

        var path = line.CreateEllipticalPathLens(isLeft: false);
        path.SetData(TorkEllipticalPath.Default with { EllipseScale = .5f });
        line.RunUpdate(deltaTime: 0);
        float flatZ = MathF.Abs(right.Position.Z);
        path.Finish();
        line.RunUpdate(deltaTime: 0);
        Assert.True(flatZ < MathF.Abs(right.Position.Z) - 5);
    }

    [Theory]
    [InlineData(20, -1, true)]
    [InlineData(20, 3, false)]
    [InlineData(36, 0, false)]
    public void A_position_above_the_ground_or_beyond_the_wall_is_not_aligned_to_the_floor(float x, float y, bool isOnGround)
    {
        bool isAligned = new StadiumFloor().TryAlignToSurface(new(x, y, 0), Quaternion.Identity, out var position, out var rotation);
        Assert.Equal(isOnGround, isAligned);
        Assert.Equal(isOnGround, position.Y != y);
        // The slope rises outwards, so an object on it leans inwards.
        Assert.Equal(isOnGround, Vector3.Transform(Vector3.UnitY, rotation).X < 0);
    }
}
