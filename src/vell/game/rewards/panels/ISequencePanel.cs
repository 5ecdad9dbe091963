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

    /// <param name="skipIn">Whether to skip the entrance animation. The exit animation is always played.</param>
    void SetActive(bool setTo, bool skipIn);

    /// <summary>Tells the screen's animator that no other screen follows in the sequence. The present screens look the same then.</summary>
    void SetFinal();
}
