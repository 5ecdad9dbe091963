using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>Sends a spark from each bursting tile to whatever its kind fills, if somebody says where that is.</summary>
public sealed class SparkFlights : Component
{
    const float FlightTime = .42f, Size = .09f;

    [Inject] readonly BoardMotion motion = null!;

    [Authored] public Sprite spark = null!;
    [Authored] public Sprite trail = null!;

    readonly List<Flight> flights = [];
    readonly Stack<Spark> free = new();

    readonly record struct Spark(SpriteRenderer Picture, TrailRenderer Trail);

    readonly record struct Flight(TileID Kind, Vector2 From, Vector2 Bend, Vector2 To, float Time, Spark Spark);

    /// <summary>Where sparks of a kind fly, in the world; null: nowhere.</summary>
    public Func<TileID, Vector2?>? GoalOf { get; set; }

    /// <summary>A spark of this kind has reached its goal.</summary>
    public event Action<TileID>? OnArrived;

    protected override void Created() => motion.OnBurst += Launch;

    protected override void Animate()
    {
        for (int i = flights.Count - 1; i >= 0; i--)
        {
            var flight = flights[i] with { Time = flights[i].Time + World.Time.Delta / FlightTime };
            flights[i] = flight;
            float part = Ease.In.Apply(flight.Time) * .6f + MathF.Min(flight.Time, 1) * .4f;
            var place = Vector2.Lerp(Vector2.Lerp(flight.From, flight.Bend, part), Vector2.Lerp(flight.Bend, flight.To, part), part);
            flight.Spark.Picture.Transform.Position = new(place, 0);
            if (flight.Time < 1) continue;
            flights.RemoveAt(i);
            flight.Spark.Picture.Object.SetActive(false);
            free.Push(flight.Spark);
            OnArrived?.Invoke(flight.Kind);
        }
    }

    void Launch(MatchTile tile)
    {
        if (GoalOf?.Invoke(tile.TileID) is not { } goal) return;
        var made = free.Count > 0 ? free.Pop() : Make();
        var from = tile.Look!.Shown;
        var color = Color.Lerp(tile.Look.color, Color.White, .3f);
        (made.Picture.Color, made.Trail.Color) = (color, color);
        made.Picture.Transform.Position = new(from, 0);
        made.Picture.Object.SetActive(true);
        // Out to the side first, so that sparks of one match spread and meet again.
        var bend = from + new Vector2(World.Random.Range(-.28f, .28f), World.Random.Range(-.12f, .1f));
        flights.Add(new(tile.TileID, from, bend, goal, 0, made));
    }

    Spark Make()
    {
        var made = Object.CreateChild("Spark");
        made.Layer = Layers.Sparks;
        made.SetActive(false);
        var picture = made.Add<SpriteRenderer>(picture =>
            (picture.Sprite, picture.PixelsPerUnit, picture.SortingLayer, picture.SortingOrder) =
            (spark, spark.Size.Y / Size, SortingLayers.Overlay, 1));
        var band = made.Add<TrailRenderer>(band =>
        {
            (band.Sprite, band.Width, band.Lifetime, band.MinDistance) = (trail, Size * .8f, .2f, .01f);
            (band.Material, band.SortingLayer) = (Material.Additive, SortingLayers.Overlay);
        });
        return new(picture, band);
    }
}
