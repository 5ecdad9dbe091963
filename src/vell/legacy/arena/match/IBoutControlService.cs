namespace Vell.Legacy.Arena;

/// <summary>What scripted logic may do with the bout that is under way.</summary>
public interface IBoutControlService
{
    IParallelEnqueuingService ParallelEnqueuingService { get; }

    /// <summary>Hands this service on to responses.</summary>
    IVantrelWrapper GenerateBoutResponseWrapper();
}
