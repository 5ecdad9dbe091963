using Vell.Game.WorldMap;

namespace Vell.Arena;

/// <summary>Leaves the scene when its encounter has ended: to where the encounter says, or else to the menu.</summary>
public sealed class MatchExit : Component
{
    [Inject] readonly IEncounterInstance encounter = null!;
    [Inject] readonly AsyncLoadManager loadManager = null!;
    [Inject] readonly SceneDatabase sceneDatabase = null!;

    protected override void Start() => encounter.CompletionPromise.Always(() =>
    {
        var scene = encounter.EncounterSource?.SceneToAdvanceTo ?? sceneDatabase.Menu;
        loadManager.TryLoadSceneAsync(scene!.Scene.RuntimePath!);
    });
}
