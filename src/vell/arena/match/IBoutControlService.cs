namespace Vell.Arena;

/// <summary>Lets scripted logic influence the current bout.</summary>
public interface IBoutControlService
{
    IParallelEnqueuingService ParallelEnqueuingService { get; }

    /// <summary>Wraps this service, to pass it on to responses.</summary>
    IVantrelWrapper GenerateBoutResponseWrapper();

    /// <summary>Ends the bout if it is decided. Everything that still waits is dropped.</summary>
    /// <param name="checkForStamina">Whether an alien without stamina decides the bout.</param>
    void TryEndBout(bool checkForStamina);
}
