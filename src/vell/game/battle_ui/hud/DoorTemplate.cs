using Vell.Game.Menu;

namespace Vell.Game.BattleUi;

/// <summary>
/// Builds the look that all doors share: two halves that open, a fill with a surface, a glow, and a badge with the tile that charges the door.
/// </summary>
static class DoorTemplate
{
    public const float Size = 232;

    /// <summary>How far each half of the open door has moved.</summary>
    const float OpenDistance = 90;

    /// <summary>The transparent margin around the frame in the door's pictures, as a fraction of their size.</summary>
    const float Margin = 27 / 200f;

    // The keys of clips are (seconds, value). The path "" is the animated object itself. Show makes a part visible while its value is above 0.5.
    static readonly StateMachine doorMachine = new StateMachine("Battle door")
        .Bool(BattleDoorUI.IsActiveParameter).Bool(BattleDoorUI.GlowsParameter).Bool(BattleDoorUI.IsHighlightedParameter).Trigger(BattleDoorUI.RefuseTrigger)
        .State(BattleDoorUI.ClosedState, LeavesClip(1, (0, 0, Ease.Step)))
        .State("AbilityCompOpening", LeavesClip(.35f, (0, 0, Ease.Step), (.35f, OpenDistance, Ease.In)))
        .State(BattleDoorUI.OpenState, new Clip(1).Show("Body/Leaves", (0, 0)))
        .State("AbilityCompClosing", LeavesClip(.3f, (0, OpenDistance, Ease.Step), (.18f, -3, Ease.In), (.3f, 0, Ease.Out)))
        .Transition(BattleDoorUI.ClosedState, "AbilityCompOpening", duration: 0, Condition.True(BattleDoorUI.IsActiveParameter))
        .Transition("AbilityCompOpening", BattleDoorUI.OpenState, duration: 0, Condition.Played())
        .Transition(BattleDoorUI.OpenState, "AbilityCompClosing", duration: 0, Condition.False(BattleDoorUI.IsActiveParameter))
        .Transition("AbilityCompClosing", BattleDoorUI.ClosedState, duration: 0, Condition.Played())
        .NextLayer()
        .State("AbilityCompCharging", ReadyClip(1, from: 0, to: 0).Show("Body/Tile", (0, 1)).Move("Body/Icon", (0, 0)))
        .State("AbilityCompReady", ReadyClip(.28f, from: 0, to: 1).Show("Body/Tile", (0, 0)))
        .State("AbilityCompGlowing", ReadyClip(1.6f, from: 1, to: 1, loops: true).Show("Body/Tile", (0, 0))
            .Move("Body/Icon", (0, 0), (.4f, new Vector2(0, 5)), (1.2f, new Vector2(0, -5)), (1.6f, 0)))
        .Transition("AbilityCompCharging", "AbilityCompReady", duration: 0, Condition.True(BattleDoorUI.GlowsParameter))
        .Transition("AbilityCompReady", "AbilityCompCharging", duration: .1f, Condition.False(BattleDoorUI.GlowsParameter))
        .Transition("AbilityCompReady", "AbilityCompGlowing", duration: 0, Condition.Played())
        .Transition("AbilityCompGlowing", "AbilityCompCharging", duration: .1f, Condition.False(BattleDoorUI.GlowsParameter))
        .NextLayer()
        .State("AbilityCompWaiting", new Clip(1).Show("Refusal", (0, 0)))
        .State("AbilityCompRefusing", new Clip(.36f).Show("Refusal", (0, 1)).FadeGraphic("Refusal", (0, 1), (.12f, 1), (.36f, 0))
            .Move("Body", (0, 0), (.05f, -12), (.12f, 12), (.19f, -9), (.26f, 6), (.36f, 0)))
        .FromAny("AbilityCompRefusing", duration: 0, Condition.Triggered(BattleDoorUI.RefuseTrigger))
        .Transition("AbilityCompRefusing", "AbilityCompWaiting", duration: 0, Condition.Played())
        .NextLayer()
        .State("AbilityCompPlain", new Clip(1).Show("Highlight", (0, 0)))
        .State("AbilityCompPointedOut", new Clip(1).Show("Highlight", (0, 1)))
        .Transition("AbilityCompPlain", "AbilityCompPointedOut", duration: 0, Condition.True(BattleDoorUI.IsHighlightedParameter))
        .Transition("AbilityCompPointedOut", "AbilityCompPlain", duration: 0, Condition.False(BattleDoorUI.IsHighlightedParameter));

    static readonly StateMachine glowMachine = new StateMachine("Door glow")
        .State(BattleDoorUI.GlowOverlayState, new Clip(1.6f, loops: true)
            .FadeGraphic("", (0, 0), (.8f, 1), (1.6f, 0)).Scale("", (0, .9f), (1.6f, 1.06f, Ease.Linear)));

    /// <summary>The parts of a door that change.</summary>
    public readonly record struct Parts(Image Fill, Image Icon, Button Button, Animator Animator, List<Animator> Overlays);

    /// <summary>Builds a working door of the battle's controls.</summary>
    /// <inheritdoc cref="BuildLook"/>
    public static T Build<T>(TemplateNode node, string name, string tile, string icon, string lightColor, CameraDepthSorterCanvas depth)
        where T : BattleDoorUI, new()
    {
        var parts = BuildLook(node, name, tile, icon, lightColor);
        parts.Button.Object.Add<AllowRapidTaps>();
        node.Highlight(active: false);
        var blocker = node.Child("Disabled", active: false).Fill();
        blocker.Add<TouchArea>();
        var finger = node.Child("Finger").Rect(Anchor.Center);
        return node.Add<T>(door =>
        {
            (door.abilityBar, door.activationButton, door.Animator) = (parts.Fill, parts.Button, parts.Animator);
            door.invisibleDisable = blocker.Add<Button>(button => button.Moves = false);
            door.abilityFillAudioClip = node.Resources.Load<AudioClip>("audio/effects/ability_fill");
            door.refusalClip = node.Resources.Load<AudioClip>("audio/effects/door_refused");
            (door.pointyFingerLocation, door.glowverlayAnimators) = (finger.UIRect, parts.Overlays);
            (door.depthHandler, door.parentCanvas) = (depth, depth.Object.Get<Canvas>()!);
        });
    }

    /// <summary>Builds only the look of a door.</summary>
    /// <param name="name">Selects the door's art, which is named "door_" plus this name.</param>
    /// <param name="tile">The picture of the tile that charges the door.</param>
    /// <param name="icon">The picture in the middle of the door.</param>
    /// <param name="lightColor">The lower colour of the text that shows a charged door.</param>
    public static Parts BuildLook(TemplateNode node, string name, string tile, string icon, string lightColor)
    {
        string art = "kit/frames/door_" + name;
        var body = node.Child("Body").Fill();
        var overlays = AddGlow(body.Child("Glow", active: false).Fill(-54, -54, -54, -54), art + "_glow");
        body.Child("Back").Fill().Picture(art + "_back").RaycastTarget = true;
        var fill = body.Child("Fill").Fill().Picture(art + "_fill");
        // Only the part inside the frame fills, without the margin of the picture.
        (fill.Type, fill.FillDirection, fill.FillRange, fill.FillAmount) = (ImageType.Filled, FillDirection.BottomToTop, new(.13f, .87f), 0);
        var line = body.Child("Surface").Rect(Anchor.Bottom, 0, 0, Size * .72f, 5);
        line.Flat(Color.White.WithAlpha(.8f)).RaycastTarget = false;
        line.Add<FillSurface>(surface => surface.Fill = fill);
        var iconNode = body.Child("Icon").Rect(Anchor.Center, 0, 0, 128, 128);
        var picture = iconNode.Picture(icon);
        iconNode.Add<Bump>();
        AddLeaves(body.Child("Leaves").Fill(Size * Margin, Size * Margin, Size * Margin, Size * Margin));
        body.Child("Frame").Fill().Picture(art + "_frame");
        body.Child("Tile").Rect(Anchor.Bottom, 0, -8, 66, 66).Picture(tile);
        var readyStyle = TextStyles.Display(42) with { Fill = CornerColors.Vertical(Color.White, Color.FromHex(lightColor)) };
        var label = body.Child("Ready", active: false).Rect(Anchor.Bottom, 0, -8, 260, 50).Text(UIText.Combat("message_ready"), readyStyle);
        label.UpperCase = true;
        var button = body.Add<Button>();
        var refusal = node.Child("Refusal", active: false).Fill(-10, -10, -10, -10).Frame("kit/frames/highlight");
        (refusal.Color, refusal.RaycastTarget) = (Palette.Coral, false);
        return new(fill, picture, button, node.Add<Animator>(animator => animator.Machine = doorMachine), overlays);
    }

    /// <summary>Adds two overlays whose animations alternate, so that the glow never pauses.</summary>
    static List<Animator> AddGlow(TemplateNode node, string art)
    {
        var animators = new List<Animator>();
        for (int i = 0; i < 2; i++)
        {
            var glow = node.Child("Overlay").Fill();
            glow.Picture(art);
            animators.Add(glow.Add<Animator>(animator => animator.Machine = glowMachine));
        }
        return animators;
    }

    /// <summary>Adds the two halves of the door. They are only visible inside the frame, whose art has a margin.</summary>
    static void AddLeaves(TemplateNode leaves)
    {
        leaves.Add<RectMask>();
        float margin = -Size * Margin;
        leaves.Child("Bottom").Fill(margin, margin, margin, margin).Picture("kit/frames/door_leaf_bottom");
        leaves.Child("Top").Fill(margin, margin, margin, margin).Picture("kit/frames/door_leaf_top");
    }

    /// <summary>Moves the two halves of the door apart.</summary>
    static Clip LeavesClip(float length, params (float Time, float Apart, Ease Ease)[] keys) => new Clip(length).Show("Body/Leaves", (0, 1))
        .Move("Body/Leaves/Top", Array.ConvertAll(keys, static key => new ClipKey(key.Time, new(0, key.Apart, 0, 0), key.Ease)))
        .Move("Body/Leaves/Bottom", Array.ConvertAll(keys, static key => new ClipKey(key.Time, new(0, -key.Apart, 0, 0), key.Ease)));

    /// <summary>Scales the glow and the text that show a charged door.</summary>
    static Clip ReadyClip(float length, float from, float to, bool loops = false) => new Clip(length, loops)
        .Show("Body/Glow", (0, to)).Show("Body/Ready", (0, to))
        .Scale("Body/Ready", (0, from), (length, to, Ease.Back)).Scale("Body/Glow", (0, from), (length, to, Ease.Out));
}
