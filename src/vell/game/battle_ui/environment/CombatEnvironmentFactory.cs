/*
 * Loads the scenery that an environment names and places a copy under the given parent, or throws
 * if nothing can be loaded.
 */
using Vell.Arena;

namespace Vell.Game.BattleUi;

public sealed class CombatEnvironmentFactory(Instantiator instantiator, IAssetRetrievalService assetRetrievalService)
{
    public TorkStadium Create(Transform parent, IEncounterEnvironment environment)
    {
        var template = assetRetrievalService.LoadAssetFromWeakReference<SceneObject>(environment.EnvironmentTemplateWeakReference)
            ?? throw new InvalidOperationException($"Can't load the scenery of the battlefield '{environment.BaseID}', which its file names in 'environmentTemplate'");
        // The copy's own offset and rotation are then reset, so it sits exactly at its parent's
        // origin.
        var stadium = instantiator.Copy<TorkStadium>(template, parent);
        (stadium.Transform.LocalPosition, stadium.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        return stadium;
    }
}
