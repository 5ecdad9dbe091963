namespace Vell.Arena;

/// <summary>What scripted logic may do with the bout that is under way.</summary>
public interface IBoutControlService
{
    IParallelEnqueuingService ParallelEnqueuingService { get; }

    /// <summary>Hands this service on to responses.</summary>
    IVantrelWrapper GenerateBoutResponseWrapper();

    /// <summary>Ends the bout if it is decided: all that still waits is dropped.</summary>
    /// <param name="checkForStamina">Whether it counts that somebody is out of stamina.</param>
    void TryEndBout(bool checkForStamina);
}
