using System.Collections;

namespace Vell.App.Debug;

/// <summary>
/// A scene that the tour opens, and what it does there; a scene that the start leads to is not there yet, the visit gets the start's. A visit
/// that fails or takes too long ends the tour's stop, not the tour.
/// </summary>
public sealed record TourStop(string Scene, Func<Scene, ScreenPhotos, IEnumerator> Visit)
{
    public float TimeoutSeconds { get; init; } = 180;

    /// <summary>Left out of a tour through everything.</summary>
    public bool OnlyWhenAsked { get; init; }
}

/// <summary>Goes through the game by itself and takes a picture of every screen. A new scene adds its stop to <see cref="Stops"/>.</summary>
public sealed class Tour : Component
{
    // The menu comes first: it greets players who come back, and its photos would show the greeting.
    public static readonly TourStop[] Stops =
    [
        MenuTour.Stop, BattleTour.Stop, MapTour.Stop, GalleryTour.Stop, BoardTour.Stop, DuelTour.Stop, AbilityTour.Stop, ArenaTour.Stop, FirstHourTour.Stop,
        DebugTour.OtherWindow, DebugTour.ClosedFolder, DebugTour.Launch, DebugTour.Dialogue, StadiumTour.Stop, BoutsTour.Stop,
    ];

    [Inject] readonly Destination destination = null!;

    public event Action? OnEnded;

    /// <summary>What was logged as an error since the beginning.</summary>
    public int ErrorCount { get; private set; }

    /// <summary>There are pictures, all of them show something, and nothing was logged as an error.</summary>
    public bool HasSucceeded => ErrorCount == 0 && Photos is { Count: > 0, EmptyCount: 0 };

    public ScreenPhotos Photos { get; private set; } = null!;

    public void Begin(string folder, params IEnumerable<TourStop> stops)
    {
        Photos = new(World, folder);
        World.Log.OnEntry += CountError;
        StartRoutine(Run([.. stops]));
    }

    protected override void Destroyed()
    {
        Photos.Dispose();
        World.Log.OnEntry -= CountError;
    }

    IEnumerator Run(TourStop[] stops)
    {
        foreach (var stop in stops)
        {
            Scene[] before = [.. World.Scenes.Loaded];
            var visit = StartRoutine(Visit(stop));
            double end = World.Time.UnscaledNow + stop.TimeoutSeconds;
            yield return new WaitUntil(() => !visit.IsRunning || World.Time.UnscaledNow > end);
            if (visit.IsRunning) World.Log.Error($"The tour's stop in '{stop.Scene}' took too long");
            visit.Stop();
            foreach (var scene in World.Scenes.Loaded.Except(before).Reverse().ToArray()) World.Scenes.Unload(scene);
        }
        yield return null;
        OnEnded?.Invoke();
    }

    // A routine of its own takes the load in, so that a scene that can't be built fails the stop only.
    IEnumerator Visit(TourStop stop)
    {
        yield return stop.Visit(destination.Open(stop.Scene), Photos);
    }

    void CountError(LogEntry entry)
    {
        if (entry.Type is LogType.Error or LogType.Exception or LogType.Assert) ErrorCount++;
    }
}
