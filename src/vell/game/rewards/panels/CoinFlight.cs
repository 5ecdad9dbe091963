using Vell.Game.Menu;

namespace Vell.Game.Rewards;

/// <summary>Sends coins or gems along a curve to the player's total, which swells with each one that arrives.</summary>
public sealed class CoinFlight : Component
{
    const float LaunchInterval = .03f, FlightTime = .42f, Sideways = 130, FirstSize = 1, LastSize = .62f;

    /// <summary>Copied for each coin.</summary>
    [Authored] public Image coin = null!;

    /// <summary>The particles at the place where a coin arrives.</summary>
    [Authored] public UIParticles sparks = null!;

    readonly List<Flight> flights = [];
    readonly Stack<Image> free = new();
    float speed = 1;

    /// <param name="Done">Between 0 and 1. Negative while the coin waits for its turn.</param>
    readonly record struct Flight(Image Coin, Transform Goal, Vector3 From, Vector3 Bend, float Turn, float Done);

    /// <param name="speed">A multiple of the usual speed.</param>
    public void Send(Sprite? picture, int count, Transform from, Transform goal, float speed)
    {
        for (int i = 0; i < count; i++)
        {
            var copy = free.Count > 0 ? free.Pop() : Copier.Copy(coin);
            copy.Transform.SetParent(Transform, keepWorldPlace: false);
            copy.Sprite = picture;
            var start = Transform.ToLocal(from.Position) + new Vector3(World.Random.Range(-70, 70f), World.Random.Range(-50, 50f), 0);
            var bend = Vector3.Lerp(start, Transform.ToLocal(goal.Position), .45f) + new Vector3(World.Random.Range(-Sideways, Sideways * .5f), 0, 0);
            flights.Add(new(copy, goal, start, bend, World.Random.Range(-40, 40f), -i * LaunchInterval / FlightTime));
        }
        this.speed = speed;
    }

    protected override void Animate()
    {
        for (int i = flights.Count - 1; i >= 0; i--)
        {
            var flight = flights[i] = flights[i] with { Done = flights[i].Done + World.Time.Delta * speed / FlightTime };
            if (flight.Done < 1 && flight.Goal.IsAlive()) Show(flight);
            else Land(i);
        }
    }

    protected override void Deactivated()
    {
        while (flights.Count > 0) Land(flights.Count - 1);
    }

    void Show(in Flight flight)
    {
        var coinTransform = flight.Coin.Transform;
        flight.Coin.Object.SetActive(flight.Done > 0);
        float progress = flight.Done * .4f + Ease.In.Apply(flight.Done) * .6f;
        var goal = Transform.ToLocal(flight.Goal.Position);
        coinTransform.LocalPosition = Vector3.Lerp(Vector3.Lerp(flight.From, flight.Bend, progress), Vector3.Lerp(flight.Bend, goal, progress), progress);
        coinTransform.LocalScale = new(FirstSize + (LastSize - FirstSize) * progress);
        coinTransform.LocalEulerAngles = new(0, 0, flight.Turn * (1 - progress));
    }

    void Land(int index)
    {
        var flight = flights[index];
        flights.RemoveAt(index);
        if (flight.Goal.IsAlive() && IsActiveAndEnabled)
        {
            flight.Goal.Object.Get<Bump>()?.Play();
            sparks.Transform.Position = flight.Goal.Position;
            sparks.Emit(2);
        }
        if (!flight.Coin.IsAlive()) return;
        flight.Coin.Object.SetActive(false);
        free.Push(flight.Coin);
    }
}
