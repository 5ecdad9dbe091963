namespace Vell.Arena;

/// <summary>Lets scripted logic influence the current bout.</summary>
public interface IBoutControlService
{
    IParallelEnqueuingService ParallelEnqueuingService { get; }

    /// <summary>Creates the payload through which scripted logic receives this service.</summary>
    IVantrelWrapper GenerateBoutResponseWrapper();

    /// <summary>Ends the bout if it is decided. Everything that still waits is dropped.</summary>
    /// <param name="checkForStamina">Whether an alien without stamina ends the bout, too.</param>
    void TryEndBout(bool checkForStamina);
}
