/*
 * Builds two templates in code: the stage with its cameras, and the match HUD with a half for each
 * team, the round sign and the pause button. BuildHud calls Side for each team and Round once, and
 * these connect the components to the animators and parts that they drive. Clips find their parts
 * by child path from the animator's object, such as "Top" or "Grows/Number", so renaming a child
 * means changing its clip as well.
 */
using Vell.Game.Battle;
using Vell.Game.Menu;

namespace Vell.Legacy.Arena;

static class ArenaTemplates
{
    public const string Stage = "Prefabs/CombatSystem/ArenaStage", Hud = "Prefabs/UI/MatchGame";
    const string TopOut = "TopOut", BottomOut = "BottomOut";

    /// <summary>
    /// No transitions are needed: each float serves as the time of its clip and so places its half
    /// directly. At 0 the half is in place, at 1 it has moved 600 units. The two layers let the
    /// halves move independently.
    /// </summary>
    static readonly StateMachine sliding = new StateMachine("Match HUD")
        .Float(TopOut).Float(BottomOut)
        .State("MatchTop", new Clip(1).Move("Top", (0, 0), (1, new Vector2(0, 600))), time: TopOut)
        .NextLayer()
        .State("MatchBottom", new Clip(1).Move("Bottom", (0, 0), (1, new Vector2(0, -600))), time: BottomOut);

    /// <summary>
    /// The sign grows to full size in .2 seconds, stays until .7 and is gone at .9. The end of the
    /// clip then leads back to Hidden, ready for the next trigger.
    /// </summary>
    static readonly StateMachine round = new StateMachine("Round start")
        .Trigger(RoundStartUI.Starts)
        .State(RoundStartUI.Hidden, new Clip(1).Scale("Sign", (0, 0)))
        .State(RoundStartUI.Shown, new Clip(.9f).Scale("Sign", (0, 0), (.2f, 1, Ease.Back), (.7f, 1), (.9f, 0, Ease.In)))
        .Transition(RoundStartUI.Hidden, RoundStartUI.Shown, 0, Condition.Triggered(RoundStartUI.Starts))
        .Transition(RoundStartUI.Shown, RoundStartUI.Hidden, 0, Condition.Played());

    /// <summary>
    /// After .08 seconds the number has shrunk to .7 or swollen to 1.3, and after .2 it is back at
    /// 1. FromAny lets a new trigger interrupt a bounce that is still playing.
    /// </summary>
    static readonly StateMachine bounce = new StateMachine("Attack counter")
        .Trigger("BounceIn").Trigger("BounceOut")
        .State("CounterCalm", new Clip(1).Scale("Grows/Number", (0, 1)))
        .State("CounterIn", new Clip(.2f).Scale("Grows/Number", (0, 1), (.08f, .7f), (.2f, 1)))
        .State("CounterOut", new Clip(.2f).Scale("Grows/Number", (0, 1), (.08f, 1.3f), (.2f, 1)))
        .FromAny("CounterIn", 0, Condition.Triggered("BounceIn"))
        .FromAny("CounterOut", 0, Condition.Triggered("BounceOut"))
        .Transition("CounterIn", "CounterCalm", 0, Condition.Played())
        .Transition("CounterOut", "CounterCalm", 0, Condition.Played());

    [Template(Stage)]
    static void BuildStage(TemplateNode stage)
    {
        var home = stage.Child("Home").Add<VirtualCamera>();
        var shot = stage.Child("Shot").Add<VirtualCamera>(shot => shot.Priority = 1);
        var eye = stage.Eye(out _);
        // Added before ShotCamera, which needs this lens as its stage.
        var lens = eye.Add<StageLens>(lens => lens.combat = home);
        eye.Add<ShotCamera>(camera => (camera.lens, camera.stage) = (shot, lens));
        stage.Add<ArenaPlace>();
    }

    [Template(Hud)]
    static void BuildHud(TemplateNode node)
    {
        node.Canvas();
        var content = node.Child("Content").KeepSafe();
        var top = content.Child("Top").Fill();
        Side(top.Child("Player").Area(0, 0, 1125, 400), TeamType.Player);
        Side(top.Child("Enemy").Area(0, 0, 1125, 400), TeamType.AI);
        Round(top.Child("Round").At(412, 380, 300, 300));
        content.Child("Bottom").Fill();

        var animator = content.Add<Animator>(animator => animator.Machine = sliding);
        var hud = node.Add<MatchGameUI>(hud =>
        {
            // The names must equal the floats of the sliding machine, or the HUD would move
            // nothing.
            hud.TopHUDOut = new() { Parent = animator, Name = TopOut };
            hud.BottomHUDOut = new() { Parent = animator, Name = BottomOut };
        });
        top.Child("Pause").At(506, 50, 112, 112).RoundButton("kit/icons/pause").Calls.Add(hud.OpenPausePanel);
    }

    static void Side(TemplateNode side, TeamType team)
    {
        // The right side mirrors the left within a width of 1125. The counter ends at 885 + 200 =
        // 1085, which leaves the same 40 units to the edge as on the left; the status row ends at
        // 640 + 455 = 1095 and leaves 30.
        bool isRight = team == TeamType.AI;
        side.Add<ObjectContext>();
        side.Add<MatchSideInstaller>(installer => installer.teamType = team);

        var counter = side.Child("Counter").At(isRight ? 885 : 40, 170, 200, 120);
        var grows = counter.Child("Grows").Fill();
        var number = grows.Child("Number").Fill().Text("", TextStyles.Display(80));
        var animator = counter.Add<Animator>(animator => animator.Machine = bounce);
        // Growth applies to the parent of the number, because the bounce clips already set the
        // scale of the number itself.
        counter.Add<ChargeUp>(charge => (charge.text, charge.bounceAnimator, charge.growthTransform) = (number, animator, grows.Transform));

        var row = side.Child("Status").At(isRight ? 640 : 30, 60, 455, 90);
        row.Row(10, isRight ? Alignment.MiddleRight : Alignment.MiddleLeft);
        row.Add<StatusEffectQueue>(queue => queue.isRightSide = isRight);
    }

    static void Round(TemplateNode node)
    {
        var sign = node.Child("Sign", active: false).Fill();
        sign.Picture("kit/fx/impact");
        sign.Child("Icon").Fill(70, 70, 70, 70).Picture("kit/icons/stat_strength");
        // Sits on the parent because the sign starts inactive and the clips address it as a child.
        var animator = node.Add<Animator>(animator => animator.Machine = round);
        node.Add<RoundStartUI>(start => (start.attackSprite, start.roundAnimator) = (sign.Object, animator));
    }
}
