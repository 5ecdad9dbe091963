using Vell.Game.Menu;

namespace Vell.Game.Battle;

static class StageTemplates
{
    public const string Path = "Prefabs/CombatSystem/Stage";

    /// <summary>How far the cameras of the intro and the outro may move to each side at most.</summary>
    const float SideRoom = 13.5f;

    /// <summary>The cameras of the fight, their targets, and the components that stage the intro and the outro.</summary>
    [Template(Path)]
    static void Stage(TemplateNode stage)
    {
        var targets = stage.Child("Targets");
        // The player's side, and the enemy's, which isn't kept in view until it enters.
        var group = targets.Add<CameraTargetGroup>(group => group.Targets = [new(), new() { Weight = 0 }]);
        targets.Add<VellCameraTargetGroup>(target => target.TargetGroup = group);

        var cameraNode = stage.AddCamera(out var camera);
        var intro = AddFramingCamera(stage.Child("Intro"), group);
        var combat = stage.Child("Combat").Add<VirtualCamera>();
        var outro = AddFramingCamera(stage.Child("Outro"), group);
        cameraNode.Add<StageCamera>(stageCamera => (stageCamera.intro, stageCamera.combat, stageCamera.outro) = (intro, combat, outro));
        var flash = EntranceTemplates.Flash(cameraNode.Child("Flash"));
        stage.Add<VellCombatCameraManager>(manager =>
            (manager.cameraIntro, manager.cameraCombat, manager.cameraOutro, manager.cameraEffect) = (intro, combat, outro, flash));

        var danger = stage.Child("Danger");
        danger.Add<LowHealthGlow>(glow => glow.light = EntranceTemplates.Danger(danger.Child("Light")));
        stage.Add<LastBlow>();
        EntranceTemplates.Effects(cameraNode.Child("Entrances"), camera);
        // The effects for the two figures that transform into aliens, in the order of IntroCharacter.
        stage.Add<VellIntroManager>(intro => intro.effectSwapTemplates =
        [
            stage.Resources.Load<SceneObject>("Templates/Effects/SwapVell"),
            stage.Resources.Load<SceneObject>("Templates/Effects/SwapDrosk"),
        ]);
    }

    /// <summary>Adds the real camera of a fight, which virtual cameras move.</summary>
    public static TemplateNode AddCamera(this TemplateNode stage, out Camera camera)
    {
        var cameraNode = stage.Child("Camera");
        camera = cameraNode.Add<Camera>(camera =>
        {
            (camera.LayerMask, camera.Background) = (Layers.Mask(Layers.Battle), Palette.Night);
            (camera.NearClip, camera.FarClip) = (5, 4000);
        });
        cameraNode.Add<CameraRig>(rig => rig.BlendSeconds = .6f);
        return cameraNode;
    }

    static VirtualCamera AddFramingCamera(TemplateNode node, CameraTargetGroup group)
    {
        node.Transform.LocalPosition = new(0, 0, -StageView.Distance);
        node.Add<CameraFraming>(framing =>
        {
            (framing.Group, framing.MaxDistance, framing.Damping) = (group, StageView.Distance, .22f);
            framing.SideRoom = SideRoom;
        });
        return node.Add<VirtualCamera>();
    }
}
