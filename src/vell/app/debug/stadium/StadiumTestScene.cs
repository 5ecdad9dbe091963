/*
 * Defines the stadium's test scene and a small entrance scene, which carries one component with
 * two aliens. Build puts the cameras, the stage, the canyon and the controls into the test scene,
 * and Install binds the services. The two belong together: the bindings made with FromScene rely
 * on components among the objects that Build adds.
 */
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Game.Board;
using Vell.Arena;

namespace Vell.App.Debug;

/// <summary>A stadium without a match, in which every view can be shown: <c>./play --scene stadium</c>.</summary>
public static class StadiumTestScene
{
    public static SceneDefinition Definition { get; } = new(TorkStadiumTest.Scene, Build) { Install = Install };

    /// <summary>Opens the stadium with two aliens that look good together.</summary>
    public static SceneDefinition Entrance { get; } = new("stadium", static scene =>
        scene.Create("Entrance").Add<LoadStadiumTestSceneImmediately>(entrance =>
            (entrance.LeftAlien, entrance.RightAlien) = (LoadAlien(scene, "AlienQuillix"), LoadAlien(scene, "AlienRhamok"))));

    static AlienBaseScriptable LoadAlien(Scene scene, string name) =>
        scene.World.Resources.Load<AlienBaseScriptable>("ScriptableObjects/BaseTork/Production/" + name);

    static void Build(Scene scene)
    {
        var resources = scene.World.Resources;
        // The mask limits this camera to the UI layer. The fight is seen through the camera that
        // the stage's template brings along.
        var ui = scene.Create("Camera").Add<Camera>(static camera =>
            (camera.IsMain, camera.IsOrthographic, camera.Depth, camera.LayerMask) = (true, true, 1, Layers.Mask(Layers.UI)));
        ui.Object.Add<AreaRaycaster>();
        PlayerInput.AddTo(scene);

        // The viewport is changed below on this copy, not on the loaded template.
        var stage = Copier.Copy(resources.Load<SceneObject>(ArenaTemplates.Stage));
        const float FightShare = BattleLayout.BattlefieldHeight / ScreenInfo.ReferenceHeight;
        // Offset and height add up to 1, so the view ends exactly at the edge of the screen: a
        // share of .6 would reach from .4 to 1.
        stage.GetInChildren<Camera>(includeInactive: true)!.Viewport = new(0, 1 - FightShare, 1, FightShare);
        scene.Add(stage);
        scene.Add(Copier.Copy(resources.Load<SceneObject>("Templates/Stadiums/Canyon")));
        // This has to be the same camera whose viewport was set above, so that whoever asks the
        // provider gets the one that shows the stage.
        scene.Create("Cameras").Add<MatchCameraProvider>(cameras => cameras.combatCamera = stage.GetInChildren<Camera>(includeInactive: true)!);
        scene.Add(Copier.Copy(resources.Load<SceneObject>(StadiumTestTemplates.Controls)));
    }

    static void Install(Container container)
    {
        GalleryServices.Install(container);
        container.Install<StadiumSceneInstaller>();
        // The scene needs only the aliens' models, which can be created without a fight.
        container.Bind<TorkAnimationRig.Factory>().ToMethod(static context =>
            context.Container.CreateSubContainer(static container => container.Install<TorkPhotoOpsInstaller>()).Resolve<TorkAnimationRig.Factory>()).Single();
        container.Bind<TorkStadium>().FromScene().Single();
        container.Bind<StageCamera>().FromScene().Single();
        // Finds the provider that Build creates under "Cameras". Without that object, the binding
        // would have nothing to find.
        container.Bind<MatchCameraProvider>().FromScene().Single();
    }
}
