using System.Collections;

namespace Vell.App.Debug;

/// <summary>
/// A scene that the tour opens, and what the tour does there. A visit that fails or takes too long ends only this stop, not the tour.
/// If the scene is one that the game's start leads to, it isn't loaded yet, and the visit gets the start's scene instead.
/// </summary>
public sealed record TourStop(string Scene, Func<Scene, ScreenPhotos, IEnumerator> Visit)
{
    public float TimeoutSeconds { get; init; } = 180;

    /// <summary>Whether a tour through everything leaves this stop out.</summary>
    public bool OnlyWhenAsked { get; init; }
}

/// <summary>Goes through the game by itself and takes a picture of every screen. A new scene adds its stop to <see cref="Stops"/>.</summary>
public sealed class Tour : Component
{
    // The menu comes first: it greets players who come back, and later its pictures would show the greeting.
    public static readonly TourStop[] Stops =
    [
        MenuTour.Stop, BattleTour.Stop, MapTour.Stop, GalleryTour.Stop, BoardTour.Stop, DuelTour.Stop, AbilityTour.Stop, ArenaTour.Stop, FirstHourTour.Stop,
        DebugTour.OtherWindow, DebugTour.ClosedFolder, DebugTour.Launch, DebugTour.Dialogue, StadiumTour.Stop, BoutsTour.Stop,
    ];

    [Inject] readonly Destination destination = null!;

    public event Action? OnEnded;

    /// <summary>The number of errors logged since the tour began.</summary>
    public int ErrorCount { get; private set; }

    /// <summary>Whether there are pictures, none of them is empty, and no errors were logged.</summary>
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
            Scene[] loadedBefore = [.. World.Scenes.Loaded];
            var visit = StartRoutine(Visit(stop));
            double end = World.Time.UnscaledNow + stop.TimeoutSeconds;
            yield return new WaitUntil(() => !visit.IsRunning || World.Time.UnscaledNow > end);
            if (visit.IsRunning) World.Log.Error($"The tour's stop in '{stop.Scene}' was ended after {stop.TimeoutSeconds} seconds");
            visit.Stop();
            foreach (var scene in World.Scenes.Loaded.Except(loadedBefore).Reverse().ToArray()) World.Scenes.Unload(scene);
        }
        yield return null;
        OnEnded?.Invoke();
    }

    // Loads the scene in its own coroutine, so that a scene that can't be built fails only this stop.
    IEnumerator Visit(TourStop stop)
    {
        yield return stop.Visit(destination.Open(stop.Scene), Photos);
    }

    void CountError(LogEntry entry)
    {
        if (entry.Type is LogType.Error or LogType.Exception or LogType.Assert) ErrorCount++;
    }
}
