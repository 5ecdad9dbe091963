/*
 * Builds the battle's controls as a tree of nodes and holds the two state machines that animate
 * them. Build lays out the health bars, the enemy queue, the pause button, the four doors, the
 * hint, the shutter and the covers, and then hands the changing parts to a BattleHUD component.
 * That component's parameter names drive both machines. Clips find their targets by path, so a
 * node renamed in Build or BuildTileDoor must also be renamed in the clips and in the calls of
 * Find.
 */
using Vell.Game.Board;
using Vell.Game.Menu;

namespace Vell.Game.BattleUi;

/// <summary>
/// In the controls machine, the pause dive, the shade, the top and the doors have a layer each, so
/// their animations can overlap. The doors sink if either DoorsAreAwayParameter or BottomOut is
/// true, but rise only when both are false. Sinking and rising always play to their end, so a
/// change halfway through shows only afterwards.
/// </summary>
static class BattleHudTemplate
{
    /// <summary>
    /// Build passes these names to TopHUDOut and BottomHUDOut, so the machine must declare them as
    /// parameters too.
    /// </summary>
    const string TopOut = "TopOut", BottomOut = "BottomOut";

    // The keys of clips are (seconds, value). The path "" is the animated object itself.
    static readonly StateMachine controlsMachine = new StateMachine("Battle HUD")
        .Bool(BattleHUD.IsPausedParameter).Bool(BattleHUD.IsShadedParameter).Bool(BattleHUD.DoorsAreAwayParameter).Bool(TopOut).Bool(BottomOut)
        .State("BattleHUDActive", new Clip(1).Scale("", (0, 1)).Scale("TileDoor", (0, 1)))
        // The controls shrink, but the board behind them doesn't. So the shutter grows, to keep it covered.
        .State("BattleHUDDive", new Clip(1).Scale("", (0, .96f)).Scale("TileDoor", (0, 1.1f)))
        .Transition("BattleHUDActive", "BattleHUDDive", duration: .28f, Condition.True(BattleHUD.IsPausedParameter))
        .Transition("BattleHUDDive", "BattleHUDActive", duration: .16f, Condition.False(BattleHUD.IsPausedParameter))
        .NextLayer()
        .State("BattleHUDLight", new Clip(1).Show("Shade", (0, 0)).FadeGraphic("Shade", (0, 0)))
        .State("BattleHUDShade", new Clip(1).ShowThroughout("Shade").FadeGraphic("Shade", (0, .7f)))
        .Transition("BattleHUDLight", "BattleHUDShade", duration: .3f, Condition.True(BattleHUD.IsShadedParameter))
        .Transition("BattleHUDShade", "BattleHUDLight", duration: .3f, Condition.False(BattleHUD.IsShadedParameter))
        .NextLayer()
        .State("BattleHUDTopIn", new Clip(1).Move("Top", (0, 0)))
        .State("BattleHUDTopOut", new Clip(1).Move("Top", (0, new Vector2(0, 600))))
        .Transition("BattleHUDTopIn", "BattleHUDTopOut", duration: .25f, Condition.True(TopOut))
        .Transition("BattleHUDTopOut", "BattleHUDTopIn", duration: .25f, Condition.False(TopOut))
        .NextLayer()
        .State(BattleHUD.DoorsInState, DoorsClip(1, static _ => [(0, 1)]))
        .State("BattleHUDDoorsSinking", DoorsClip(.2f, static _ => [(0, 1), (.2f, 0, Ease.In)]))
        .State(BattleHUD.DoorsOutState, DoorsClip(1, static _ => [(0, 0)]).Show("Doors", (0, 0)))
        .State("BattleHUDDoorsRising", DoorsClip(.5f, static door => [(0, 0), (door * .05f, 0), (door * .05f + .3f, 1, Ease.Back)]))
        .Transition(BattleHUD.DoorsInState, "BattleHUDDoorsSinking", duration: 0, Condition.True(BattleHUD.DoorsAreAwayParameter))
        .Transition(BattleHUD.DoorsInState, "BattleHUDDoorsSinking", duration: 0, Condition.True(BottomOut))
        .Transition("BattleHUDDoorsSinking", BattleHUD.DoorsOutState, duration: 0, Condition.Played())
        .Transition(BattleHUD.DoorsOutState, "BattleHUDDoorsRising", duration: 0, Condition.False(BattleHUD.DoorsAreAwayParameter), Condition.False(BottomOut))
        .Transition("BattleHUDDoorsRising", BattleHUD.DoorsInState, duration: 0, Condition.Played());

    /// <summary>
    /// The first layer pulses the glow without end, and the second decides whether it is visible.
    /// While closing, the halves meet at .28 seconds and the lock, shown from .26, shrinks onto
    /// them until .42. While opening, the halves wait until .4, as the lock turns and shrinks away
    /// first. Closing can't be interrupted, but opening can: it blends back to the closed state in
    /// .15 seconds.
    /// </summary>
    static readonly StateMachine tileDoorMachine = new StateMachine("Tile door")
        .Bool(BattleHUD.IsTileDoorClosedParameter)
        .State("BattleHUDLockGlow", new Clip(2, loops: true).FadeGraphic("Glow", (0, .3f), (1, .55f), (2, .3f)))
        .NextLayer()
        .State(BattleHUD.TileDoorOpenState, new Clip(1).Show("Shutter", (0, 0)).Show("Lock", (0, 0)).Show("Glow", (0, 0)))
        .State("BattleHUDTileAreaDoorClosing", ShutterClip(.5f, (0, 1, Ease.Step), (.28f, 0, Ease.In)).FadeGraphic("Shutter/Night", (0, 0), (.2f, 1))
            .Show("Lock", (0, 0), (.26f, 1, Ease.Step)).Show("Glow", (0, 0)).Scale("Lock", (0, 1.6f), (.26f, 1.6f), (.42f, 1, Ease.In)).Turn("Lock", (0, 0)))
        .State(BattleHUD.TileDoorClosedState, ShutterClip(1, (0, 0, Ease.Step)).FadeGraphic("Shutter/Night", (0, 1)).Show("Lock", (0, 1)).Show("Glow", (0, 1))
            .Scale("Lock", (0, 1)).Turn("Lock", (0, 0)))
        .State(BattleHUD.TileDoorOpeningState, ShutterClip(.75f, (0, 0, Ease.Step), (.4f, 0, Ease.Step), (.75f, 1, Ease.In))
            .FadeGraphic("Shutter/Night", (0, 1), (.4f, 1), (.6f, 0)).Show("Lock", (0, 1), (.42f, 0, Ease.Step)).Show("Glow", (0, 0))
            .Scale("Lock", (0, 1), (.25f, 1.05f), (.42f, 0, Ease.In)).Turn("Lock", (0, 0), (.25f, -60, Ease.Back)))
        .Transition(BattleHUD.TileDoorOpenState, "BattleHUDTileAreaDoorClosing", duration: 0, Condition.True(BattleHUD.IsTileDoorClosedParameter))
        .Transition("BattleHUDTileAreaDoorClosing", BattleHUD.TileDoorClosedState, duration: 0, Condition.Played())
        .Transition(BattleHUD.TileDoorClosedState, BattleHUD.TileDoorOpeningState, duration: 0, Condition.False(BattleHUD.IsTileDoorClosedParameter))
        .Transition(BattleHUD.TileDoorOpeningState, BattleHUD.TileDoorClosedState, duration: .15f, Condition.True(BattleHUD.IsTileDoorClosedParameter))
        .Transition(BattleHUD.TileDoorOpeningState, BattleHUD.TileDoorOpenState, duration: 0, Condition.Played());

    [Template(BattleHUD.Template)]
    static void Build(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Screens);
        // Each door receives this component and the Canvas on the same object, so it must exist
        // before the doors are built.
        var depth = node.Add<CameraDepthSorterCanvas>(canvas => canvas.layer = 2);
        var content = node.Child("Content").KeepInSafeArea();
        // The dive shrinks Content to .96, which takes 45 units off a width of 1125. The 40 extra
        // units at each side make up for that.
        var shade = content.Child("Shade", active: false).FillScreen(beyondSides: 40).Flat(Palette.Night);
        // Touches pass through the shade, so darkening the screen doesn't block what lies behind
        // it.
        shade.RaycastTarget = false;

        // TopOut moves all of this up by 600 units. The lowest part, the queue, ends at 206 + 196
        // = 402, so anything added here should end well above 600 to leave the screen too.
        var top = content.Child("Top").Fill();
        HealthBarTemplate.Build(top.Child("Player").At(18, 62, 520, 130), Side.Left);
        HealthBarTemplate.Build(top.Child("Enemy").At(587, 62, 520, 130), Side.Right);
        EnemyQueueTemplate.Build(top.Child("Queue").At(525, 206, 575, 196));
        var pause = top.Child("Pause").At(22, 206, 112, 112);
        var pauseGroup = pause.Add<CanvasGroup>();

        var doors = content.Child("Doors").Fill();
        var swap = AddDoorNode("Swap", 0);
        // The left side of the assignment runs first, so the door's own parts are added before
        // this face. At 148 units it is larger than the door's icon of 128.
        DoorTemplate.Build<VellAlienSwapUI>(swap, "swap", "kit/tiles/base_relic", "kit/icons/swap", "#FFE9A8", depth).awaitedFace =
            swap.Child("Awaited", active: false).Rect(Anchor.Center, 0, 0, 148, 148).Add<RawImage>(face => (face.CornerRadius, face.RaycastTarget) = (20, false));
        AddAbilityDoor(1, "#E3C8FF", "kit/tiles/base_ability1");
        AddAbilityDoor(2, "#FFD0E8", "kit/tiles/base_ability2");
        // The third ability has no tile of its own. The tile that charges all abilities charges it.
        AddAbilityDoor(3, "#E4F8BE", "kit/tiles/base_speed");
        // The hint ends at 724 + 268 = 992, 16 units above the doors. This x only centres it,
        // because DoorHint moves it sideways towards the tapped door each time it is shown.
        var hint = DoorHintTemplate.Build(content.Child("DoorHint").At(142, 724, 840, 268));
        VersusTemplate.Build(content.Child("Versus").At(0, 992, 1125, 260));
        // In the dive, the shutter's own scale of 1.1 multiplies with the .96 of Content, so it
        // ends at 1.056 times its normal size.
        var tileDoorAnimator = BuildTileDoor(content.Child("TileDoor").StretchingArea(36, 1268, 1053, 902));

        // The two covers meet at BattlefieldHeight and reach past the safe area to the screen's
        // edges. No clip here shows them; that is left to the holder of blackOutTop and
        // blackOutBottom.
        var coverTop = content.Child("CoverTop", active: false).StretchingArea(0, 0, ScreenInfo.CanvasWidth, BattleLayout.BattlefieldHeight);
        coverTop.Flat(Palette.Night);
        coverTop.ExtendToTop(Palette.Night);
        var coverBottom = content.Child("CoverBottom", active: false).StretchingArea(0, BattleLayout.BattlefieldHeight, ScreenInfo.CanvasWidth, BattleLayout.ConsoleHeight);
        coverBottom.Flat(Palette.Night);
        coverBottom.ExtendToBottom(Palette.Night);
        var version = content.Child("Version").At(0, 0, 1125, 40);

        // Paths in the controls machine start at Content, because the animator sits there and not
        // on the root node.
        var animator = content.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (controlsMachine, true));
        var hud = node.Add<BattleHUD>(hud =>
        {
            (hud.PanelAnimator, hud.tileDoorAnimator, hud.pauseGroup, hud.doorHint) = (animator, tileDoorAnimator, pauseGroup, hint);
            hud.TopHUDOut = new() { Parent = animator, Name = TopOut };
            hud.BottomHUDOut = new() { Parent = animator, Name = BottomOut };
            // The path must match the names in BuildTileDoor. The ! operators check nothing at run
            // time.
            hud.tileDoorSign = tileDoorAnimator.Transform.Find("Lock/Sign")!.Object.Get<Image>()!;
            (hud.blackOutTop, hud.blackOutBottom, hud.debugVersionTextContainer) = ([coverTop.Object], coverBottom.Object, version.Object);
        });
        // The button comes last because its handler is a method of the component that was only
        // just created.
        pause.RoundButton("kit/icons/pause").Calls.Add(hud.OpenPausePanel);
        pause.ExtendTouchArea(20, 20);

        // The columns start at 46, 313, 580 and 847, with gaps of 267 - 232 = 35 units. The last
        // door ends at 1079, which leaves 46 units at the right of a 1125 wide layout, as at the
        // left.
        TemplateNode AddDoorNode(string name, int column) => doors.Child(name).At(46 + 267 * column, 1008, DoorTemplate.Size, DoorTemplate.Size);

        // The number selects the column, the node's name and the door's art. For 2 these are
        // column 2, "Ability2" and "door_ability2", while the ability's index is 1, as it counts
        // from 0.
        void AddAbilityDoor(int number, string lightColor, string tile)
        {
            var doorNode = AddDoorNode("Ability" + number, number);
            var door = DoorTemplate.Build<AbilityBarUI>(doorNode, "ability" + number, tile, tile, lightColor, depth);
            door.SetUpForAbility(number - 1);
            // Both signs are children of the door's node, not of its Body. They scale with the
            // door, but stay still when a refused tap shakes the Body.
            door.waitingSign = AddWaitingSign(doorNode);
            door.missingSign = AddMissingSign(doorNode);
        }
    }

    /// <summary>
    /// Looks up parts that DoorTemplate.BuildLook has made, so the door must be built first.
    /// </summary>
    static void SetUpForAbility(this AbilityBarUI door, int index)
    {
        door.abilityIndex = index;
        door.abilityIcon = door.Transform.Find("Body/Icon")!.Object.Get<Image>()!;
        door.tile = door.Transform.Find("Body/Tile")!.Object.Get<Image>()!;
    }

    /// <summary>Builds the shutter over the board. <see cref="BattleHUD.IsTileDoorClosedParameter"/> opens and closes it.</summary>
    public static Animator BuildTileDoor(TemplateNode node)
    {
        var shutter = node.Child("Shutter", active: false).Fill();
        // Cuts off the halves as they slide out. At a height of 902 the top half is 503 high and
        // moves 540, and the bottom half is 451 high and moves 500, so neither shows when open.
        shutter.Add<RectMask>();
        // Darkens the gap between the halves. It is opaque at .2 seconds, before they meet.
        shutter.Child("Night").Fill().Flat(Palette.Night);
        var bottom = shutter.Child("Bottom");
        (bottom.UIRect.AnchorMin, bottom.UIRect.AnchorMax) = (Vector2.Zero, new(1, .5f));
        bottom.Fit().Picture("kit/frames/shutter_bottom", keepsShape: false);
        var top = shutter.Child("Top");
        // The picture's height is 503 of the 902 units of the whole shutter, so its lower edge overlaps the other half.
        (top.UIRect.AnchorMin, top.UIRect.AnchorMax) = (new(0, 1 - 503 / 902f), Vector2.One);
        top.Fit().Picture("kit/frames/shutter_top", keepsShape: false);
        // A sibling of the shutter, so the mask doesn't cut it. The looping layer replaces the
        // alpha set below with .3 to .55.
        var glow = node.Child("Glow", active: false).Rect(Anchor.Center, 0, 5, 480, 480).Picture("kit/fx/glow_amber");
        (glow.Material, glow.Color) = (Material.Additive, Color.White.WithAlpha(.45f));
        var lockNode = node.Child("Lock", active: false).Rect(Anchor.Center, 0, 0, 260, 260);
        lockNode.Picture("kit/frames/shutter_lock");
        // Covers the emblem on the lock, and disappears with the lock.
        var sign = lockNode.Child("Sign", active: false).Rect(Anchor.Center, 0, 0, 190, 190);
        sign.Add<Image>();
        sign.Add<Bump>();
        return node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (tileDoorMachine, true));
    }

    /// <summary>Gives the node exactly the size of its anchors.</summary>
    static TemplateNode Fit(this TemplateNode node)
    {
        (node.UIRect.SizeDelta, node.UIRect.AnchoredPosition) = (Vector2.Zero, Vector2.Zero);
        return node;
    }

    /// <summary>Moves both halves of the shutter: Open is 0 when it is closed, and 1 when it is open.</summary>
    static Clip ShutterClip(float length, params (float Time, float Open, Ease Ease)[] keys) => new Clip(length).Show("Shutter", (0, 1))
        .Move("Shutter/Top", Array.ConvertAll(keys, static key => new ClipKey(key.Time, new(0, key.Open * 540, 0, 0), key.Ease)))
        .Move("Shutter/Bottom", Array.ConvertAll(keys, static key => new ClipKey(key.Time, new(0, key.Open * -500, 0, 0), key.Ease)));

    /// <summary>Scales the four doors.</summary>
    /// <param name="getKeys">Returns the keys for a door, from 0 for the first one.</param>
    static Clip DoorsClip(float length, Func<int, ClipKey[]> getKeys)
    {
        // The state for doors that are out calls Show again with 0 on this clip, and that later
        // call has to win.
        var clip = new Clip(length).Show("Doors", (0, 1));
        string[] doors = ["Swap", "Ability1", "Ability2", "Ability3"];
        // The names must match those from AddDoorNode. The index staggers the rising doors: the
        // last one, 3, starts at .15 seconds and ends at .45, within the clip's .5.
        for (int i = 0; i < doors.Length; i++) clip.Scale("Doors/" + doors[i], getKeys(i));
        return clip;
    }

    /// <summary>Adds the sign for an ability that isn't learnt yet: the stars that an alien needs for it.</summary>
    static SceneObject AddMissingSign(TemplateNode door)
    {
        var sign = door.Child("Missing", active: false).Rect(Anchor.Bottom, 0, 46, 132, 48);
        sign.Picture("kit/icons/stars_3").RaycastTarget = false;
        return sign.Object;
    }

    /// <summary>Adds the sign for an ability that waits because the alien is still busy: a clock on a glowing frame.</summary>
    static SceneObject AddWaitingSign(TemplateNode door)
    {
        // The frame and the clock share this parent, so switching the returned object shows or
        // hides both.
        var sign = door.Child("Waiting", active: false).Fill();
        var glow = sign.Child("Glow").Fill(-10, -10, -10, -10);
        // The frame covers the whole door, so it must let taps through to the door's button.
        glow.Frame("kit/frames/highlight").RaycastTarget = false;
        glow.Add<Pulse>();
        var clock = sign.Child("Clock").Rect(Anchor.TopRight, 14, 14, 84, 84);
        clock.Picture("kit/icons/timer");
        clock.Add<Bob>();
        return sign.Object;
    }
}
