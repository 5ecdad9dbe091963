using Vell.Game.WorldMap;

namespace Vell.Arena;

/// <summary>Loads the next scene when the encounter has ended: the one that the encounter names, or else the menu.</summary>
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
