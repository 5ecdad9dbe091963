using Vell.Arena;

namespace Vell.Game.BattleUi;

public sealed class CombatEnvironmentFactory(Instantiator instantiator, IAssetRetrievalService assetRetrievalService)
{
    public TorkStadium Create(Transform parent, IEncounterEnvironment environment)
    {
        var template = assetRetrievalService.LoadAssetFromWeakReference<SceneObject>(environment.EnvironmentTemplateWeakReference)
            ?? throw new InvalidOperationException($"The battlefield '{environment.BaseID}' has no scenery");
        var stadium = instantiator.Copy<TorkStadium>(template, parent);
        (stadium.Transform.LocalPosition, stadium.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        return stadium;
    }
}
