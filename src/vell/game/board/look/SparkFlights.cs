using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>
/// The place in the board's world to which sparks fly, the factor for their speed, and a callback for the arrival of the first one.
/// </summary>
public readonly record struct SparkGoal(Vector2 Place, float Pace = 1, Action? Arrived = null);

/// <summary>Makes each tile burst into sparks that fly to the goal from <see cref="GetGoal"/>. Sparks without a goal go out on the way.</summary>
public sealed class SparkFlights : Component
{
    const int Sparks = 6;

    /// <summary>In seconds: the flight of the first spark, what each unit of distance adds, and the time between two arrivals.</summary>
    const float FlightTime = .24f, TimePerUnit = .1f, Between = .022f;
    const float Size = .08f, Spread = .24f, LostTime = .35f;

    [Inject] readonly BoardMotion motion = null!;

    [Authored] public Sprite spark = null!;
    [Authored] public Sprite trail = null!;

    readonly List<Flight> flights = [];
    readonly Stack<Spark> free = new();

    readonly record struct Spark(SpriteRenderer Picture, TrailRenderer Trail);

    /// <param name="Kind">Reported on arrival. Null for sparks that aren't reported.</param>
    readonly record struct Flight(TileID? Kind, Action? Arrived, Vector2 From, Vector2 Bend, Vector2 To, float Seconds, float Size, float EndSize, Spark Spark)
    {
        /// <summary>The progress from 0 to 1.</summary>
        public float Done { get; init; }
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
            var flight = flights[i] = flights[i] with { Done = flights[i].Done + World.Time.Delta / flights[i].Seconds };
            Show(flight);
            if (flight.Done < 1) continue;
            flights.RemoveAt(i);
            flight.Spark.Picture.Object.SetActive(false);
            free.Push(flight.Spark);
            flight.Arrived?.Invoke();
            if (flight.Kind != null) OnArrived?.Invoke(flight.Kind);
        }
    }

    static void Show(in Flight flight)
    {
        float progress = Ease.In.Apply(flight.Done) * .5f + MathF.Min(flight.Done, 1) * .5f;
        var position = Vector2.Lerp(Vector2.Lerp(flight.From, flight.Bend, progress), Vector2.Lerp(flight.Bend, flight.To, progress), progress);
        var picture = flight.Spark.Picture.Transform;
        picture.Position = new(position, 0);
        picture.LocalScale = new(flight.Size + (flight.EndSize - flight.Size) * progress);
    }

    void Launch(MatchTile tile)
    {
        var look = tile.Look!;
        var goal = GetGoal?.Invoke(tile);
        var color = Color.Lerp(look.color, Color.White, .3f);
        float turn = World.Random.Range(0, MathF.Tau);
        for (int i = 0; i < Sparks; i++)
        {
            // Sparks fly out to all sides first, so that those of a match spread and meet again.
            var (y, x) = MathF.SinCos(turn + i * MathF.Tau / Sparks);
            var bend = look.PicturePosition + new Vector2(x, y) * Spread * look.Power;
            var newSpark = free.Count > 0 ? free.Pop() : Make();
            (newSpark.Picture.Color, newSpark.Trail.Color) = (color, color);
            float size = look.Power * (i == 0 ? 1 : .75f);
            var flight = goal is { } target
                ? new Flight(i == 0 ? tile.TileID : null, i == 0 ? target.Arrived : null, look.PicturePosition, bend, target.Place, SecondsTo(target, look.PicturePosition) + i * Between, size, size, newSpark)
                : new(null, null, look.PicturePosition, bend, bend - new Vector2(0, Spread / 2), LostTime, size, 0, newSpark);
            flights.Add(flight);
            Show(flight);
            newSpark.Picture.Object.SetActive(true);
        }
    }

    static float SecondsTo(SparkGoal goal, Vector2 from) => (FlightTime + TimePerUnit * Vector2.Distance(from, goal.Place)) / goal.Pace;

    Spark Make()
    {
        var sparkObject = Object.CreateChild("Spark");
        sparkObject.Layer = Layers.Sparks;
        sparkObject.SetActive(false);
        var picture = sparkObject.Add<SpriteRenderer>(picture =>
            (picture.Sprite, picture.PixelsPerUnit, picture.SortingLayer, picture.SortingOrder) =
            (spark, spark.Size.Y / Size, SortingLayers.Overlay, 1));
        var band = sparkObject.Add<TrailRenderer>(band =>
        {
            (band.Sprite, band.Width, band.Lifetime, band.MinDistance) = (trail, Size * .6f, .06f, .01f);
            (band.Material, band.SortingLayer) = (Material.Additive, SortingLayers.Overlay);
        });
        return new(picture, band);
    }
}
