/*
 * Builds what the battle and arena scenes have in common; they differ in the stage template they
 * pass to AddTo. It creates the stage, the tile and spark cameras and the board, then the object
 * whose components tie the cameras together. That object and the spark camera are returned so that
 * the caller can add to them, as BattleScene does with its spark goals.
 */
using Vell.Game.BattleUi;
using Vell.Game.Board;
using Vell.Game.Dialogue;

namespace Vell.App;

/// <summary>Adds a fight's stage above and the board below, each with a camera of its own, and the dialogue box.</summary>
static class FightScenery
{
    public static (SceneObject Cameras, Camera SparkCamera) AddTo(Scene scene, string stageTemplate)
    {
        var stage = Copier.Copy(scene.World.Resources.Load<SceneObject>(stageTemplate));
        scene.Add(stage);

        var tileCamera = scene.Create("TileCamera").Add<Camera>(static camera =>
            (camera.IsOrthographic, camera.Depth, camera.LayerMask) = (true, 10, Layers.Mask(Layers.Cell, Layers.Tile)));
        tileCamera.Object.Add<AreaRaycaster>();
        tileCamera.Object.Add<BoardCamera>();
        // Sees only the sparks layer, which the tile camera's mask leaves out, and has a depth of
        // 110 against 10.
        var sparkCamera = scene.Create("SparkCamera").Add<Camera>(static camera =>
            (camera.IsOrthographic, camera.Depth, camera.LayerMask) = (true, 110, Layers.Mask(Layers.Sparks)));
        sparkCamera.Object.Add<BoardCamera>();
        var board = Copier.Copy(scene.World.Resources.Load<SceneObject>("Prefabs/CombatSystem/Board"));
        // The grid's camera and the tiles are set before the board joins the scene.
        board.Get<MatchGridManager>()!.gridCamera = tileCamera;
        AddTiles(board.Get<TileManager>()!, scene.World.Resources);
        scene.Add(board);

        var cameras = scene.Create("Cameras");
        cameras.Add<MatchCameraProvider>(provider =>
        {
            (provider.combatCamera, provider.tileCamera) = (stage.GetInChildren<Camera>(includeInactive: true)!, tileCamera);
            provider.combatIdentifier = scene.World.Resources.Load<CameraIdentifier>("ScriptableObjects/Cameras/Combat");
            provider.tileIdentifier = scene.World.Resources.Load<CameraIdentifier>("ScriptableObjects/Cameras/Tiles");
        });
        cameras.Add<CombatViewportAdjuster>();
        cameras.Add<CombatCameraProvider>();
        scene.Create("Dialogue").Add<VellDialogSystemInstaller>(dialogue =>
            (dialogue.Template, dialogue.layerSortOrder) = (scene.World.Resources.Load<SceneObject>(DialogBoxTemplate.Path), 8));
        return (cameras, sparkCamera);
    }

    /// <summary>Provides the tiles of some alien type until the player's first alien brings its own.</summary>
    static void AddTiles(TileManager tileManager, Resources resources)
    {
        // Needs at least one type in the folder, as the first is read without a check. SystemTiles
        // gets all tiles of that first type, while AlienTypeTiles gathers the tagged tiles of
        // every type.
        var types = resources.LoadAll<AlienTypeScriptable>("ScriptableObjects/TorkType");
        tileManager.SystemTiles = [.. types[0].AlienTiles];
        tileManager.AlienTypeTiles = [.. types.SelectMany(static type => type.AlienTiles).Where(static tile => tile.HasTag(TileTags.alienType))];
    }
}
