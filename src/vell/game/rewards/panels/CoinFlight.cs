using Vell.Game.Menu;

namespace Vell.Game.Rewards;

/// <summary>Sends coins or gems along a curve to the player's total, which swells with each one that arrives.</summary>
public sealed class CoinFlight : Component
{
    const float SecondsBetweenLaunches = .03f, FlightSeconds = .42f, MaxSidewaysBend = 130, FirstScale = 1, LastScale = .62f;

    /// <summary>Copied for each coin.</summary>
    [Authored] public Image coin = null!;

    /// <summary>The particles at the place where a coin arrives.</summary>
    [Authored] public UIParticles sparks = null!;

    readonly List<Flight> flights = [];
    readonly Stack<Image> unusedCoins = new();
    float speed = 1;

    /// <param name="CurvePoint">The point towards which the path curves, on the way from the start to the goal.</param>
    /// <param name="Progress">Between 0 and 1. Negative while the coin waits for its turn.</param>
    readonly record struct Flight(Image Coin, Transform Goal, Vector3 Start, Vector3 CurvePoint, float StartAngle, float Progress);

    /// <param name="speed">A multiple of the usual speed.</param>
    public void Send(Sprite? picture, int count, Transform from, Transform goal, float speed)
    {
        for (int i = 0; i < count; i++)
        {
            var copy = unusedCoins.Count > 0 ? unusedCoins.Pop() : Copier.Copy(coin);
            copy.Transform.SetParent(Transform, keepWorldPlace: false);
            copy.Sprite = picture;
            var start = Transform.ToLocal(from.Position) + new Vector3(World.Random.Range(-70, 70f), World.Random.Range(-50, 50f), 0);
            var curvePoint = Vector3.Lerp(start, Transform.ToLocal(goal.Position), .45f) + new Vector3(World.Random.Range(-MaxSidewaysBend, MaxSidewaysBend * .5f), 0, 0);
            flights.Add(new(copy, goal, start, curvePoint, World.Random.Range(-40, 40f), -i * SecondsBetweenLaunches / FlightSeconds));
        }
        this.speed = speed;
    }

    protected override void Animate()
    {
        for (int i = flights.Count - 1; i >= 0; i--)
        {
            var flight = flights[i] = flights[i] with { Progress = flights[i].Progress + World.Time.Delta * speed / FlightSeconds };
            if (flight.Progress < 1 && flight.Goal.IsAlive()) Show(flight);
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
        flight.Coin.Object.SetActive(flight.Progress > 0);
        float easedProgress = flight.Progress * .4f + Ease.In.Apply(flight.Progress) * .6f;
        var goal = Transform.ToLocal(flight.Goal.Position);
        coinTransform.LocalPosition = Vector3.Lerp(Vector3.Lerp(flight.Start, flight.CurvePoint, easedProgress), Vector3.Lerp(flight.CurvePoint, goal, easedProgress), easedProgress);
        coinTransform.LocalScale = new(FirstScale + (LastScale - FirstScale) * easedProgress);
        coinTransform.LocalEulerAngles = new(0, 0, flight.StartAngle * (1 - easedProgress));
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
        unusedCoins.Push(flight.Coin);
    }
}
