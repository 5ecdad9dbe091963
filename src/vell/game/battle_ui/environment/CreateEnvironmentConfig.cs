/*
 * Requests a lens on its battlefield from the manager.
 */
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.BattleUi;

/// <summary>Shows another battlefield while it is enabled.</summary>
public sealed class CreateEnvironmentConfig : LensConfig
{
    [Authored] public EnvironmentScriptable environment = null!;
    /// <summary>
    /// Has to exceed the priority of an earlier battlefield to replace it, because ties keep the
    /// earliest.
    /// </summary>
    [Authored] public float priority;
    [Inject] readonly EnvironmentManager environmentManager = null!;

    protected override Lens Request() => environmentManager.AddEnvironment(environment, priority);
}
