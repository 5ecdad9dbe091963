using Vell.Game.BattleUi;
using Vell.Game.Board;
using Vell.Game.Dialogue;

namespace Vell.App;

/// <summary>Adds a fight's stage above and the board below, each with a camera of its own, and the dialogue box.</summary>
static class FightScenery
{
    public static (SceneObject Cameras, Camera Sparks) AddTo(Scene scene, string stageTemplate)
    {
        var stage = Copier.Copy(scene.World.Resources.Load<SceneObject>(stageTemplate));
        scene.Add(stage);

        var tiles = scene.Create("TileCamera").Add<Camera>(static camera =>
            (camera.IsOrthographic, camera.Depth, camera.LayerMask) = (true, 10, Layers.Mask(Layers.Cell, Layers.Tile)));
        tiles.Object.Add<AreaRaycaster>();
        tiles.Object.Add<BoardCamera>();
        var sparks = scene.Create("SparkCamera").Add<Camera>(static camera =>
            (camera.IsOrthographic, camera.Depth, camera.LayerMask) = (true, 110, Layers.Mask(Layers.Sparks)));
        sparks.Object.Add<BoardCamera>();
        var board = Copier.Copy(scene.World.Resources.Load<SceneObject>("Prefabs/CombatSystem/Board"));
        board.Get<MatchGridManager>()!.gridCamera = tiles;
        FillSupply(board.Get<TileManager>()!, scene.World.Resources);
        scene.Add(board);

        var cameras = scene.Create("Cameras");
        cameras.Add<MatchCameraProvider>(provider =>
        {
            (provider.combatCamera, provider.tileCamera) = (stage.GetInChildren<Camera>(includeInactive: true)!, tiles);
            provider.combatIdentifier = scene.World.Resources.Load<CameraIdentifier>("ScriptableObjects/Cameras/Combat");
            provider.tileIdentifier = scene.World.Resources.Load<CameraIdentifier>("ScriptableObjects/Cameras/Tiles");
        });
        cameras.Add<CombatViewportAdjuster>();
        cameras.Add<CombatCameraProvider>();
        scene.Create("Dialogue").Add<VellDialogSystemInstaller>(dialogue =>
            (dialogue.Template, dialogue.layerSortOrder) = (scene.World.Resources.Load<SceneObject>(DialogBoxTemplate.Path), 8));
        return (cameras, sparks);
    }

    /// <summary>Provides tiles of any type until the player's first alien brings its own.</summary>
    static void FillSupply(TileManager supply, Resources resources)
    {
        var types = resources.LoadAll<AlienTypeScriptable>("ScriptableObjects/TorkType");
        supply.SystemTiles = [.. types[0].AlienTiles];
        supply.AlienTypeTiles = [.. types.SelectMany(static type => type.AlienTiles).Where(static tile => tile.HasTag(TileTags.alienType))];
    }
}
