using Kestra.Vantrel.Util.Promise;

namespace Vell.App;

/// <summary>Upgrades the profiles of older versions. Nothing needs an upgrade yet.</summary>
public sealed class VellGameDataUpgrader
{
    /// <summary>Resolves to whether the game has to restart to use the upgraded data.</summary>
    public IPromise<bool> ProcessUpgrades() => new Deferred<bool>().Resolve(false);
}
