/*
 * Builds the node trees of the arena's stage and of the match controls, and the state machines
 * that animate the controls. BuildStage and BuildHud are the entry points, each tied to a path by
 * its attribute; BuildHud passes parts of its tree to the Add methods, which create nodes and then
 * hand them to the components that use them. Clips find their targets by path below the node with
 * the animator, so a renamed child needs the same change in its clip.
 */
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Game.Menu;

namespace Vell.Arena;

static class ArenaTemplates
{
    public const string Stage = "Prefabs/CombatSystem/ArenaStage", Hud = "Prefabs/UI/MatchGame";
    const string TopOut = "TopOut", BottomOut = "BottomOut";
    /// <summary>
    /// Has to match the number of designs in AddTechniqueDoors: with 4 here and three designs
    /// there, the last pass would index past the end of the array.
    /// </summary>
    const int DoorCount = 3;

    /// <summary>
    /// The two floats take the place of the clock in their states, so each clip is scrubbed rather
    /// than played: at a TopOut of 1, Top is displaced by 600. Separate layers let both halves move
    /// independently. MatchGameUI.Slide writes the values.
    /// </summary>
    static readonly StateMachine slidingControls = new StateMachine("Match HUD")
        .Float(TopOut).Float(BottomOut)
        .State("MatchTop", new Clip(1).Move("Top", (0, 0), (1, new Vector2(0, 600))), time: TopOut)
        .NextLayer()
        .State("MatchBottom", CreateDoorExit(), time: BottomOut);

    /// <summary>
    /// One trigger plays the sign once: it reaches full size at .2 seconds, keeps it until .7 and
    /// is back at zero at .9. Hidden then holds it at zero until the next trigger.
    /// </summary>
    static readonly StateMachine roundSign = new StateMachine("Round start")
        .Trigger(RoundStartUI.Starts)
        .State(RoundStartUI.Hidden, new Clip(1).Scale("Sign", (0, 0)))
        .State(RoundStartUI.Shown, new Clip(.9f).Scale("Sign", (0, 0), (.2f, 1, Ease.Back), (.7f, 1), (.9f, 0, Ease.In)))
        .Transition(RoundStartUI.Hidden, RoundStartUI.Shown, duration: 0, Condition.Triggered(RoundStartUI.Starts))
        .Transition(RoundStartUI.Shown, RoundStartUI.Hidden, duration: 0, Condition.Played());

    /// <summary>
    /// Both bounces begin and end at scale 1, so changing to CounterCalm without a blend causes no
    /// jump. They can be entered from any state, so a trigger doesn't have to wait for a running
    /// bounce.
    /// </summary>
    static readonly StateMachine counterBounce = new StateMachine("Attack counter")
        .Trigger("BounceIn").Trigger("BounceOut")
        .State("CounterCalm", new Clip(1).Scale("Grows/Number", (0, 1)))
        .State("CounterIn", new Clip(.2f).Scale("Grows/Number", (0, 1), (.08f, .7f), (.2f, 1)))
        .State("CounterOut", new Clip(.2f).Scale("Grows/Number", (0, 1), (.08f, 1.3f), (.2f, 1)))
        .FromAny("CounterIn", duration: 0, Condition.Triggered("BounceIn"))
        .FromAny("CounterOut", duration: 0, Condition.Triggered("BounceOut"))
        .Transition("CounterIn", "CounterCalm", duration: 0, Condition.Played())
        .Transition("CounterOut", "CounterCalm", duration: 0, Condition.Played());

    [Template(Stage)]
    static void BuildStage(TemplateNode stage)
    {
        var combatCamera = stage.Child("Home").Add<VirtualCamera>();
        var shotCamera = stage.Child("Shot").Add<VirtualCamera>(shotCamera => shotCamera.Priority = 1);
        var cameraNode = stage.AddCamera(out _);
        var stageCamera = cameraNode.Add<StageCamera>(stageCamera => stageCamera.combat = combatCamera);
        cameraNode.Add<ShotCamera>(camera => (camera.virtualCamera, camera.stage) = (shotCamera, stageCamera));
    }

    [Template(Hud)]
    static void BuildHud(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Screens);
        var content = node.Child("Content").KeepInSafeArea();
        var top = content.Child("Top").Fill();
        AddSide(top.Child("Player").StretchingArea(0, 0, 1125, 500), TeamType.Player);
        AddSide(top.Child("Enemy").StretchingArea(0, 0, 1125, 500), TeamType.AI);
        AddRoundSign(top.Child("Round").At(412, 380, 300, 300));
        AddTechniqueDoors(content.Child("Bottom").StretchingArea(0, 985, 1125, 280));
        AddNamePlates(content.Child("Plates").At(0, 992, 1125, 260));
        var shutter = BattleHudTemplate.BuildTileDoor(content.Child("TileDoor").StretchingArea(36, 1268, 1053, 902));

        // Has to be on the content node, where the paths "Top" and "Bottom/Door0" start. Neither
        // clip names Plates or TileDoor, so sliding the controls leaves those in place.
        var animator = content.Add<Animator>(animator => animator.Machine = slidingControls);
        var hud = node.Add<MatchGameUI>(hud =>
        {
            hud.TopHUDOut = new() { Parent = animator, Name = TopOut };
            hud.BottomHUDOut = new() { Parent = animator, Name = BottomOut };
            hud.shutter = shutter;
        });
        var pause = top.Child("Pause").At(22, 206, 112, 112);
        pause.RoundButton("kit/icons/pause").Calls.Add(hud.OpenPausePanel);
        pause.ExtendTouchArea(20, 20);
    }

    static void AddSide(TemplateNode side, TeamType team)
    {
        bool isRight = team == TeamType.AI;
        // Gives this side a container of its own, so that the two installers can bind TeamFacade
        // to different teams.
        side.Add<ObjectContext>();
        side.Add<MatchSideInstaller>(installer => installer.teamType = team);
        AddHealthBar(side.Child("Health").At(isRight ? 587 : 18, 62, 520, 130), isRight);

        // This row isn't mirrored: the pause button takes x 22 to 134, so the left counter begins
        // at 150, while the right one ends at 1103, 22 from the edge. The queues keep 8 away from
        // their counters: 268 to 558 and 565 to 985.
        var counter = side.Child("Counter").At(isRight ? 993 : 150, 206, 110, 110);
        counter.Picture(isRight ? "kit/frames/queue_slot" : "kit/frames/queue_slot_player");
        var icon = counter.Child("Icon").Fill(24, 24, 24, 24).Picture("kit/icons/stat_strength");
        // The bounce scales the child Number, while ChargeUp gets the transform of this parent, so
        // neither overwrites what the other sets.
        var growingNode = counter.Child("Grows").Rect(Anchor.Bottom, isRight ? -34 : 34, -14, 120, 50);
        var number = growingNode.Child("Number").Fill().Text("", TextStyles.Display(36));
        var animator = counter.Add<Animator>(animator => animator.Machine = counterBounce);
        counter.Add<ChargeUp>(charge => (charge.text, charge.icon, charge.bounceAnimator, charge.growthTransform) = (number, icon, animator, growingNode.Transform));

        var queueNode = side.Child("Waiting").At(isRight ? 565 : 268, 206, isRight ? 420 : 290, 110);
        queueNode.Row(8, isRight ? Alignment.MiddleRight : Alignment.MiddleLeft);
        queueNode.Add<AbilityQueueVisualizer>(queue => queue.isRightSide = isRight);

        var row = side.Child("Status").At(isRight ? 640 : 30, 330, 455, 90);
        row.Row(10, isRight ? Alignment.MiddleRight : Alignment.MiddleLeft);
        row.Add<StatusEffectQueue>(queue => queue.isRightSide = isRight);
    }

    /// <summary>Adds a health bar that grows from the portrait at its outer end, with the charges of stamina below it.</summary>
    static void AddHealthBar(TemplateNode node, bool isRight)
    {
        string team = isRight ? "enemy" : "player";
        node.Child("Frame").Fill().Picture("kit/frames/health_" + team);
        var portrait = node.Child("Portrait").Rect(isRight ? Anchor.TopRight : Anchor.TopLeft, isRight ? -24 : 24, -23, 84, 84)
            .Add<RawImage>(portrait => (portrait.CornerRadius, portrait.RaycastTarget) = (42, false));
        // Anchored at the left on both sides, so the offset for the right side is mirrored by
        // hand: 520 - 106 - 380 = 34.
        var bars = node.Child("Bars").Rect(Anchor.TopLeft, isRight ? 34 : 106, -45, 380, 41);
        var (delayedBar, health) = (Fill("Late", "damage"), Fill("Health", team));
        bars.Child("Heart").Rect(Anchor.Left, 70, 0, 54, 54).Picture("kit/icons/stat_health");
        var number = bars.Child("Number").Fill(0, -5, 0, -5).Text("", TextStyles.Display(42) with { Outline = 5, Shadow = 2 });
        var charges = new List<Image>();
        // Runs from the portrait towards the middle in steps of 46. The third charge ends at 130 +
        // 92 + 44 = 266; a fourth would reach 312 and overlap the dots, which begin at 276.
        for (int i = 0; i < CombatTorkInstance.FullStamina; i++)
            charges.Add(node.Child("Charge").Rect(isRight ? Anchor.TopRight : Anchor.TopLeft, (isRight ? -1 : 1) * (130 + i * 46), -92, 44, 44).Picture("kit/icons/energy"));
        var steps = new List<Image>();
        // As many dots as there are steps out of the ring.
        int ringOut = node.Resources.Load<CombatConstantsScriptable>("ScriptableObjects/Settings/CombatConstants").RingOutDistance;
        // Eleven dots fit into the width of 520: the last one ends at 276 + 210 + 20 = 506.
        for (int i = 0; i < ringOut; i++)
            steps.Add(node.Child("Step").Rect(isRight ? Anchor.TopRight : Anchor.TopLeft, (isRight ? -1 : 1) * (276 + i * 21), -101, 20, 20).Picture("kit/icons/dot_full"));
        node.Add<TorkHealthBar>(bar =>
        {
            (bar.face, bar.health, bar.delayedHealth, bar.number) = (portrait, health, delayedBar, number);
            (bar.charges, bar.steps, bar.isRightSide) = (charges, steps, isRight);
        });

        Bar Fill(string name, string color)
        {
            var fill = bars.Child(name).Fill().Frame("kit/frames/bar_fill_" + color);
            fill.RaycastTarget = false;
            // The component that sets the width is on another object, because an empty fill is deactivated.
            return node.Child(name).Add<Bar>(bar => (bar.Fill, bar.FromRight) = (fill, isRight));
        }
    }

    /// <summary>Adds the doors in the order in which an alien gets its techniques.</summary>
    static void AddTechniqueDoors(TemplateNode node)
    {
        (string Tile, string Light)[] designs = [("strength", "#E3C8FF"), ("smart", "#FFD0E8"), ("speed", "#E4F8BE")];
        node.Add<ObjectContext>();
        node.Add<MatchSideInstaller>(installer => installer.teamType = TeamType.Player);
        for (int i = 0; i < DoorCount; i++)
        {
            var doorNode = node.Child("Door" + i).At(180 + 267 * i, 1008, DoorTemplate.Size, DoorTemplate.Size);
            string tile = "kit/tiles/base_" + designs[i].Tile;
            var parts = DoorTemplate.BuildLook(doorNode, "ability" + (i + 1), tile, tile, designs[i].Light);
            // A for loop has one variable for all its passes, so a callback that ran after the
            // loop would read 3 from i. The copy keeps each door's own index, from 0 to 2.
            int index = i;
            var door = doorNode.Add<TechniqueDoor>(door =>
                (door.index, door.fill, door.icon, door.animator) = (index, parts.Fill, parts.Icon, parts.Animator));
            parts.Button.Calls.Add(door.Use);
        }
    }

    /// <summary>
    /// Shrinks the doors during the first half of BottomOut, so they are already tiny at .5. It
    /// runs while slidingControls is being initialized: constants such as DoorCount are usable
    /// here, but static fields declared after that one would still have their default values.
    /// </summary>
    static Clip CreateDoorExit()
    {
        var clip = new Clip(1);
        for (int i = 0; i < DoorCount; i++) clip.Scale("Bottom/Door" + i, (0, 1), (.5f, .001f, Ease.In));
        return clip;
    }

    static void AddNamePlates(TemplateNode node)
    {
        // The plates share the area of the doors, so FightPlates uses this animator to show them
        // just while HideState has a value. The text on the sign becomes the score.
        var parts = VersusTemplate.BuildOpponents(node);
        node.Add<FightPlates>(plates =>
        {
            (plates.animator, plates.versus, plates.score) = (parts.Animator, parts.Sign, parts.SignText);
            (plates.playerName, plates.playerLevel, plates.enemyName, plates.enemyLevel) = (parts.Player, parts.PlayerLevel, parts.Enemy, parts.EnemyLevel);
        });
    }

    static void AddRoundSign(TemplateNode node)
    {
        // Drawn behind the names of the techniques with which a round begins.
        node.Add<Canvas>(canvas => (canvas.OverridesSorting, canvas.SortingLayer, canvas.SortingOrder) = (true, (int)ScreenLayer.Stage, -1));
        // Starts inactive, so the animator is on the parent rather than on the sign itself.
        // RoundStartUI gets both the sign and the animator.
        var sign = node.Child("Sign", active: false).Fill();
        sign.Picture("kit/fx/impact");
        sign.Child("Icon").Fill(70, 70, 70, 70).Picture("kit/icons/stat_strength");
        var animator = node.Add<Animator>(animator => animator.Machine = roundSign);
        node.Add<RoundStartUI>(start => (start.attackSprite, start.roundAnimator) = (sign.Object, animator));
    }
}
