using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Menu;

/// <summary>A screen that is pushed in front of the current tab.</summary>
public abstract class DepthPanel : VantrelInitializableBehaviour
{
    /// <summary>The promise resolves when the panel has arrived or left.</summary>
    public abstract IPromise SetActive(bool setTo);
}
