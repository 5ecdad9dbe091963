using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Game.Board;
using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>
/// The battle line by itself, with every alien on both sides and every ability: <c>./play --scene duel</c>.
/// The board exists but isn't drawn.
/// </summary>
public static class DuelScene
{
    public const string Name = "duel", AbilitiesName = "abilities";
    const float BattlefieldHeight = BattleLayout.BattlefieldHeight, FieldOfView = 30;

    /// <summary>The width of the background pictures, in pixels of the art kit.</summary>
    const float ArtWidth = 1400;

    /// <summary>Pixels of the art kit per unit of the battle line: the two sides stand 30 units apart, and are drawn 665 pixels apart.</summary>
    const float PixelsPerUnit = 665 / 30f;

    public static SceneDefinition Definition { get; } = new(Name, Build) { Install = Install };

    /// <summary>The same scene under another name, in which the tour shows every ability.</summary>
    public static SceneDefinition Abilities { get; } = new(AbilitiesName, Build) { Install = Install };

    static void Build(Scene scene)
    {
        var resources = scene.World.Resources;
        BuildCameras(scene);
        scene.Add(Copier.Copy(resources.Load<SceneObject>("Prefabs/CombatSystem/BattleLine")));
        BuildBackground(scene, "canyon");

        var board = Copier.Copy(resources.Load<SceneObject>("Prefabs/CombatSystem/Board"));
        board.SetLayerOfTree(Layers.Hidden);
        board.Get<MatchGridManager>()!.gridCamera = scene.Find<Camera>()!;
        scene.Add(board);

        scene.Add(Copier.Copy(resources.Load<SceneObject>("Prefabs/UI/DebugButton")));
        var canvas = scene.Create("Canvas");
        canvas.Layer = Layers.UI;
        canvas.Add<Canvas>();
        canvas.Add<Duel>();
    }

    static void BuildCameras(Scene scene)
    {
        var ui = scene.Create("Camera").Add<Camera>(static camera =>
            (camera.IsMain, camera.IsOrthographic, camera.Depth, camera.LayerMask) = (true, true, 1, Layers.Mask(Layers.UI)));
        ui.Object.Add<AreaRaycaster>();
        PlayerInput.AddTo(scene);

        var arena = scene.Create("ArenaCamera").Add<Camera>(static camera =>
        {
            camera.FieldOfView = FieldOfView;
            (camera.LayerMask, camera.Viewport) = (Layers.Mask(Layers.Battle), new(0, 1 - BattlefieldHeight / ScreenInfo.ReferenceHeight, 1, BattlefieldHeight / ScreenInfo.ReferenceHeight));
        });
        // At this distance, the field of view is exactly as high as the battlefield. The division by 360 also halves the angle.
        float distance = BattlefieldHeight / 2 / PixelsPerUnit / MathF.Tan(FieldOfView * MathF.PI / 360);
        arena.Object.Add<MatchCameraProvider>(cameras => cameras.combatCamera = arena);
        arena.Transform.LocalPosition = new(0, (EnvironmentTemplates.GroundLevel - BattlefieldHeight / 2) / PixelsPerUnit, -distance);
    }

    static void BuildBackground(Scene scene, string environment)
    {
        string[] layers = ["0_sky", "1_far", "2_mid", "3_ground", "4_front"];
        for (int i = 0; i < layers.Length; i++)
        {
            var layer = scene.Create(layers[i]);
            layer.Layer = Layers.Battle;
            layer.Transform.LocalPosition = new(0, (EnvironmentTemplates.GroundLevel - EnvironmentTemplates.ArtHeight / 2) / PixelsPerUnit, 0);
            layer.Add<SpriteRenderer>(picture =>
            {
                picture.Sprite = scene.World.Resources.Load<Sprite>($"kit/backgrounds/{environment}_{layers[i]}");
                (picture.PixelsPerUnit, picture.SortingOrder) = (PixelsPerUnit * picture.Sprite.Size.X / ArtWidth, i);
                picture.SortingLayer = layers[i] != "4_front" ? SortingLayers.Background : SortingLayers.Foreground;
            });
        }
    }

    static void Install(Container container)
    {
        GalleryServices.Install(container);
        container.Bind<VellGameSettings>().ToAsset("ScriptableObjects/Battle/GameSettings").Single();
        container.Bind<IEncounterInstance>().ToFactory<DuelEncounter>().Single();
        container.Bind<IBattleIntro>().To<DuelIntro>().Single();
        container.Bind<MatchSoundManager>().ToComponentOfTemplate(MatchSoundManager.Template).Single();
        container.Install<BattleRulesInstaller>();
        container.Bind<MatchCameraProvider>().FromScene().Single();
        container.Install<BattleNumbersInstaller>();
        container.Install<CombatDebugInstaller>(VellCombatDebug.Template);
        container.Install<BoardInstaller>();
    }
}
