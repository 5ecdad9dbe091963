namespace Vell.Game.Rewards;

/// <summary>A screen that is shown in a row of others.</summary>
public interface ISequencePanel
{
    /// <summary>It has left and let go of everything.</summary>
    event Action? OnClean;

    /// <summary>It has arrived and nobody has sent it away yet.</summary>
    bool IsFullyActive { get; }

    /// <summary>The next one may come.</summary>
    bool IsComplete { get; }
    bool IsFinishedAndOffscreen { get; }

    /// <param name="skipIn">It is there at once.</param>
    void SetActive(bool setTo, bool skipIn);

    /// <summary>Nothing follows: it takes the look of the last screen.</summary>
    void SetFinal();
}
