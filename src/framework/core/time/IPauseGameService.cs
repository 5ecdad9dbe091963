using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.Util;

public interface IPauseGameService
{
    /// <summary>Time stands still until the lens is finished.</summary>
    IDestructibleLens PauseGame();
}
