namespace Vell.Game.Battle;

/// <summary>
/// Templates of the fighters and human figures. Each figure uses the rig of its own name, with its animations by role and the voice for its body
/// type.
/// </summary>
static class FighterTemplates
{
    const float ShadowScale = 1.5f;

    [Template("Prefabs/Halvik/Combat/BattleCharacter")]
    static void BattleCharacter(TemplateNode fighter)
    {
        fighter.Layer(Layers.Battle);
        var art = fighter.Child("Art");
        var shadow = fighter.Child("Shadow");
        shadow.Add<SpriteRenderer>(renderer =>
        {
            (renderer.Sprite, renderer.PixelsPerUnit) = (fighter.Resources.Load<Sprite>("kit/fx/shadow"), BattleLine.PixelsPerUnit / ShadowScale);
            renderer.SortingOrder = -1;
        });
        var dust = EffectTemplates.Dust(fighter);
        var body = fighter.Add<VellCharacterBattleController>(controller => controller.artContainer = art.Object);
        fighter.Add<FighterPicture>(picture => (picture.fighter, picture.shadow, picture.dust) = (body, shadow.Transform, dust));
    }

    [Template("Prefabs/Halvik/Combat/IntroBattleCharacter")]
    static void IntroBattleCharacter(TemplateNode character)
    {
        character.Layer(Layers.Battle);
        var art = character.Child("Art");
        character.Add<VellCharacterIntroController>(controller => controller.artContainer = art.Object);
    }

    /// <summary>
    /// A strike or shot takes place when its animation ends, so the animations are cut at that point, and the rest is a second animation.
    /// </summary>
    [Template("Templates/Fighters/*")]
    static void Fighter(TemplateNode figure)
    {
        string voice = AddRig(figure).BodyType;
        figure.Add<FighterVoice>(sounds =>
        {
            sounds.attack = LoadSound(figure, voice + "_attack");
            (sounds.lightBlow, sounds.heavyBlow) = (LoadSound(figure, "hit_light"), LoadSound(figure, "hit_heavy"));
            (sounds.criticalBlow, sounds.blockedBlow) = (LoadSound(figure, "hit_critical"), LoadSound(figure, "hit_blocked"));
            sounds.dodge = LoadSound(figure, "rush_forward");
        });
        figure.Add<BattleArtInfo>(info =>
        {
            info.intro = ["intro"];
            info.meleeAttacks = ["attack_in"];
            info.meleeOutPoses = ["attack_out"];
            info.projectileAttack = info.buff = info.debuff = ["ranged_in"];
            info.idle = ["idle"];
            info.rushForward = ["run"];
            info.rushBack = ["run_back"];
            info.hit = ["hit"];
            info.win = ["win"];
            info.winIdle = "win";
            info.winClip = LoadSound(figure, voice + "_win");
            // No idle animation follows: a beaten alien stays in its last pose.
            info.lose = ["lose"];
            info.loseClip = LoadSound(figure, voice + "_lose");
        });
    }

    /// <summary>The player's hero. <see cref="LeaderFigure"/> replaces Vell's look and voice if the team has another hero.</summary>
    [Template("Templates/IntroFigures/vell")]
    static void Hero(TemplateNode figure)
    {
        SetUpHuman(figure, "hero");
        figure.Add<LeaderFigure>();
    }

    [Template("Templates/IntroFigures/drosk")]
    static void Rival(TemplateNode figure) => SetUpHuman(figure, "rival");

    static void SetUpHuman(TemplateNode figure, string voice)
    {
        AddRig(figure);
        figure.Add<BattleIntroArtInfo>(info =>
        {
            info.intro = "intro";
            info.introClip = LoadSound(figure, "hero_intro");
            info.idle = "idle";
            info.transformation = "ranged";
            info.transformationActivationClip = LoadSound(figure, "hero_transform_start");
            info.transformationClip = LoadSound(figure, "hero_transform");
            info.untransformationClip = LoadSound(figure, "hero_untransform");
            info.win = "win";
            info.winClip = LoadSound(figure, voice + "_win");
            info.winIdle = ["win"];
            // No idle animation follows: a beaten hero stays in the last pose.
            info.lose = "lose";
            info.loseClip = LoadSound(figure, voice + "_lose");
        });
    }

    static SkeletonData AddRig(TemplateNode figure)
    {
        figure.Layer(Layers.Battle);
        var rig = figure.Resources.Load<SkeletonData>("fighters/" + figure.Object.Name);
        figure.Add<SkeletonAnimation>(skeleton => (skeleton.Data, skeleton.PixelsPerUnit) = (rig, BattleLine.PixelsPerUnit));
        return rig;
    }

    static AudioClip LoadSound(TemplateNode figure, string name) => figure.Resources.Load<AudioClip>("audio/effects/" + name);
}
