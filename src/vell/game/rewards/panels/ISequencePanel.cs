namespace Vell.Game.Rewards;

/// <summary>A screen in a sequence of screens.</summary>
public interface ISequencePanel
{
    /// <summary>Raised when the screen has left and released everything.</summary>
    event Action? OnClean;

    /// <summary>Whether the screen has fully appeared and hasn't been told to leave.</summary>
    bool IsFullyActive { get; }

    /// <summary>Whether the next screen may appear.</summary>
    bool IsComplete { get; }
    bool IsFinishedAndOffscreen { get; }

    /// <param name="skipIn">Whether to skip the entrance animation.</param>
    void SetActive(bool setTo, bool skipIn);

    /// <summary>Gives the screen the look of the last one in the sequence.</summary>
    void SetFinal();
}
