namespace Vell.Legacy.Arena;

/// <summary>What scripted logic may do with the bout that is under way.</summary>
public interface IBoutControlService
{
    IParallelEnqueuingService ParallelEnqueuingService { get; }

    /// <summary>Hands this service on to responses.</summary>
    IVantrelWrapper GenerateBoutResponseWrapper();

    /// <summary>Drops all that still waits if the bout is decided.</summary>
    void TryEndBout(bool checkForStamina);
}
