using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>
/// The position in the board's world to which sparks fly, the factor for their speed, and a callback for the arrival of the first one.
/// </summary>
public readonly record struct SparkGoal(Vector2 Position, float SpeedFactor = 1, Action? Arrived = null);

/// <summary>Makes each tile burst into sparks that fly to the goal from <see cref="GetGoal"/>. Sparks without a goal go out on the way.</summary>
public sealed class SparkFlights : Component
{
    const int SparksPerTile = 6;

    /// <summary>In seconds: the flight of the first spark, what each unit of distance adds, and the time between two arrivals.</summary>
    const float FlightTime = .24f, TimePerUnit = .1f, ArrivalInterval = .022f;

    /// <summary>In seconds: how long a spark without a goal flies.</summary>
    const float LostFlightTime = .35f;

    /// <summary>In units of the board's world: the size of a spark, and how far the sparks fly apart before they turn to their goal.</summary>
    const float SparkSize = .08f, Spread = .24f;

    [Inject] readonly BoardMotion motion = null!;

    [Authored] public Sprite spark = null!;
    [Authored] public Sprite trail = null!;

    readonly List<Flight> flights = [];
    readonly Stack<Spark> unusedSparks = new();

    readonly record struct Spark(SpriteRenderer Picture, TrailRenderer Trail);

    /// <summary>The flight of a spark, on a curve from one point to another that bends towards a third.</summary>
    /// <param name="Kind">Reported on arrival. Null for sparks that aren't reported.</param>
    readonly record struct Flight(TileID? Kind, Action? Arrived, Vector2 From, Vector2 Bend, Vector2 To, float Seconds, float Size, float EndSize, Spark Spark)
    {
        /// <summary>The progress from 0 to 1.</summary>
        public float Progress { get; init; }
    }

    /// <summary>Returns where a tile's sparks fly, or null if they have no goal.</summary>
    public Func<MatchTile, SparkGoal?>? GetGoal { get; set; }

    /// <summary>Raised when the first spark of a tile of this kind has reached its goal.</summary>
    public event Action<TileID>? OnArrived;

    protected override void Created() => motion.OnBurst += Launch;

    protected override void Animate()
    {
        for (int i = flights.Count - 1; i >= 0; i--)
        {
            var flight = flights[i] = flights[i] with { Progress = flights[i].Progress + World.Time.Delta / flights[i].Seconds };
            Show(flight);
            if (flight.Progress < 1) continue;
            flights.RemoveAt(i);
            flight.Spark.Picture.Object.SetActive(false);
            unusedSparks.Push(flight.Spark);
            flight.Arrived?.Invoke();
            if (flight.Kind != null) OnArrived?.Invoke(flight.Kind);
        }
    }

    static void Show(in Flight flight)
    {
        float easedProgress = Ease.In.Apply(flight.Progress) * .5f + MathF.Min(flight.Progress, 1) * .5f;
        var position = Vector2.Lerp(
            Vector2.Lerp(flight.From, flight.Bend, easedProgress), Vector2.Lerp(flight.Bend, flight.To, easedProgress), easedProgress);
        var picture = flight.Spark.Picture.Transform;
        picture.Position = new(position, 0);
        picture.LocalScale = new(flight.Size + (flight.EndSize - flight.Size) * easedProgress);
    }

    void Launch(MatchTile tile)
    {
        var look = tile.Look!;
        var goal = GetGoal?.Invoke(tile);
        var color = Color.Lerp(look.color, Color.White, .3f);
        float firstAngle = World.Random.Range(0, MathF.Tau);
        for (int i = 0; i < SparksPerTile; i++)
        {
            // Sparks fly out to all sides first, so that those of a match spread and meet again.
            var (y, x) = MathF.SinCos(firstAngle + i * MathF.Tau / SparksPerTile);
            var bend = look.PicturePosition + new Vector2(x, y) * Spread * look.Power;
            var newSpark = unusedSparks.Count > 0 ? unusedSparks.Pop() : CreateSpark();
            (newSpark.Picture.Color, newSpark.Trail.Color) = (color, color);
            // Only the first spark is reported on arrival, and it is the largest.
            float size = look.Power * (i == 0 ? 1 : .75f);
            var flight = goal is { } target
                ? new Flight(i == 0 ? tile.TileID : null, i == 0 ? target.Arrived : null, look.PicturePosition, bend, target.Position,
                    GetFlightTime(target, look.PicturePosition) + i * ArrivalInterval, size, EndSize: size, newSpark)
                : new(Kind: null, Arrived: null, look.PicturePosition, bend, bend - new Vector2(0, Spread / 2), LostFlightTime, size, EndSize: 0, newSpark);
            flights.Add(flight);
            Show(flight);
            newSpark.Picture.Object.SetActive(true);
        }
    }

    static float GetFlightTime(SparkGoal goal, Vector2 from) =>
        (FlightTime + TimePerUnit * Vector2.Distance(from, goal.Position)) / goal.SpeedFactor;

    Spark CreateSpark()
    {
        var sparkObject = Object.CreateChild("Spark");
        sparkObject.Layer = Layers.Sparks;
        sparkObject.SetActive(false);
        var picture = sparkObject.Add<SpriteRenderer>(picture =>
            (picture.Sprite, picture.PixelsPerUnit, picture.SortingLayer, picture.SortingOrder) =
            (spark, spark.Size.Y / SparkSize, SortingLayers.Overlay, 1));
        var trailRenderer = sparkObject.Add<TrailRenderer>(renderer =>
        {
            (renderer.Sprite, renderer.Width, renderer.Lifetime, renderer.MinDistance) = (trail, SparkSize * .6f, .06f, .01f);
            (renderer.Material, renderer.SortingLayer) = (Material.Additive, SortingLayers.Overlay);
        });
        return new(picture, trailRenderer);
    }
}
