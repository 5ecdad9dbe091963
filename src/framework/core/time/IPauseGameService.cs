using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.Util;

public interface IPauseGameService
{
    /// <summary>Stops game time until the lens is finished.</summary>
    IDestructibleLens PauseGame();
}
