using Kestra.Vantrel.Util.Promise;

namespace Vell.App;

/// <summary>The place for changes to the profiles of older versions. There are none yet.</summary>
public sealed class VellGameDataUpgrader
{
    /// <summary>Resolves with whether the game has to start again to use what was changed.</summary>
    public IPromise<bool> ProcessUpgrades() => new Deferred<bool>().Resolve(false);
}
