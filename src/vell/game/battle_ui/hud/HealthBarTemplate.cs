/*
 * Builds the objects of a health bar and the state machine that animates them, and hands both to
 * HealthBar, which drives them at run time. The layers must keep their order, because HealthBar
 * plays the main, catch-up and damage states on layers 0, 1 and 3 by number; the alarm lies
 * between them on layer 2. Clips find their targets by child names such as "Main", "Frame" and
 * "Number", so Build has to use the same names. With a quarter of the health lost, a bar's clip
 * stands at .25 and sets the bar's value to .75.
 */
using Vell.Game.Battle;
using Vell.Game.Menu;

namespace Vell.Game.BattleUi;

/// <summary>Builds a health bar, which grows from the portrait at its outer end.</summary>
static class HealthBarTemplate
{
    // The speed of the bars' states is 0 because the lost health sets the position in their clips. The keys of clips are (seconds, value).
    static readonly StateMachine machine = new StateMachine("Health bar")
        .Trigger(HealthBar.BlinkTrigger).Bool(HealthBar.IsDireParameter).Bool(HealthBar.IsHighlightedParameter)
        .State(HealthBar.MainState, LostHealthClip("Main"), speed: 0)
        .NextLayer()
        .State(HealthBar.CatchupState, LostHealthClip("Catchup"), speed: 0)
        .NextLayer()
        .State("BattleHUDBurstCalm", AlarmClip(1, (0, 0)))
        .State("BattleHUDBurstBlink", AlarmClip(.3f, (0, 0), (.05f, 1), (.3f, 0)).Scale("Number", (0, 1), (.07f, 1.25f), (.3f, 1))
            .Move("Bars", (0, 0), (.05f, -8), (.12f, 7), (.2f, -4), (.3f, 0)))
        .State("BattleHUDBurstDire", AlarmClip(.8f, loops: true, (0, .2f), (.4f, 1), (.8f, .2f)))
        .FromAny("BattleHUDBurstBlink", duration: 0, Condition.Triggered(HealthBar.BlinkTrigger))
        .Transition("BattleHUDBurstBlink", "BattleHUDBurstDire", duration: 0, Condition.Played(), Condition.True(HealthBar.IsDireParameter))
        .Transition("BattleHUDBurstBlink", "BattleHUDBurstCalm", duration: 0, Condition.Played())
        .Transition("BattleHUDBurstCalm", "BattleHUDBurstDire", duration: .2f, Condition.True(HealthBar.IsDireParameter))
        .Transition("BattleHUDBurstDire", "BattleHUDBurstCalm", duration: .3f, Condition.False(HealthBar.IsDireParameter))
        .NextLayer()
        .State(HealthBar.DamageState, LostHealthClip("Damage"), speed: 0)
        .NextLayer()
        .State("BattleHUDBurstPlain", new Clip(1).Show("Highlight", (0, 0)))
        .State("BattleHUDBurstHighlight", new Clip(1).Show("Highlight", (0, 1)))
        .Transition("BattleHUDBurstPlain", "BattleHUDBurstHighlight", duration: 0, Condition.True(HealthBar.IsHighlightedParameter))
        .Transition("BattleHUDBurstHighlight", "BattleHUDBurstPlain", duration: 0, Condition.False(HealthBar.IsHighlightedParameter));

    /// <summary>
    /// The left side is the player's. The enemy's bar is mirrored, with its portrait on the right.
    /// </summary>
    public static void Build(TemplateNode node, Side side)
    {
        bool isPlayer = side == Side.Left;
        string team = isPlayer ? "player" : "enemy";
        node.Add<ObjectContext>();
        // The team bound here must match the side given to HealthBar, which takes the filled
        // fraction from the side but the number from the bound team.
        node.Add<MatchCharacterUIInstaller>(installer => installer.teamType = isPlayer ? TeamType.Player : TeamType.AI);
        // HealthBar hides the whole bar through the alpha of this group.
        var group = node.Add<CanvasGroup>(group => (group.Interactable, group.BlocksRaycasts) = (false, false));
        node.Child("Frame").Fill().Picture("kit/frames/health_" + team);
        var face = node.Child("Portrait").Rect(isPlayer ? Anchor.TopLeft : Anchor.TopRight, isPlayer ? 24 : -24, -23, 84, 84)
            .Add<RawImage>(face => (face.CornerRadius, face.RaycastTarget) = (42, false));
        node.Add<TeamPortrait>(portrait => (portrait.side, portrait.picture) = (side, face));

        var bars = node.Child("Bars").Rect(Anchor.TopLeft, isPlayer ? 106 : 34, -45, 380, 41);
        // The order of these three calls is the drawing order, from back to front. HealthBar swaps
        // the other two by moving one to sibling index 1, which works only while Damage stays at 0
        // and Bars has no further children.
        var damage = AddFill("Damage", "damage");
        var catchup = AddFill("Catchup", "damage");
        var main = AddFill("Main", team);
        // Stays empty until HealthBar first writes the health into it.
        var number = node.Child("Number").Rect(Anchor.TopLeft, isPlayer ? 106 : 34, -40, 380, 50)
            .Text("", TextStyles.Display(42) with { Outline = 5, Shadow = 2 });
        var healing = node.Child("Healing").Rect(Anchor.TopLeft, isPlayer ? 200 : 320, -65);
        node.Highlight(active: false);

        // Both sides get the same static machine, so nothing in its clips may depend on the side.
        var animator = node.Add<Animator>(animator => animator.Machine = machine);
        node.Add<HealthBar>(bar =>
        {
            (bar.side, bar.burstAnimator, bar.burstDisableHandle, bar.burstParticleLocation) = (side, animator, group, healing.Transform);
            (bar.burstBarImageMain, bar.burstBarImageCatchup, bar.burstBarImageDamage, bar.burstHealth) = (main, catchup, damage, number);
            bar.burstBarSpriteMain = node.Sprite("kit/frames/bar_fill_" + team);
            bar.burstBarSpriteIncrease = node.Sprite("kit/frames/bar_fill_heal");
            bar.burstBarSpriteDecrease = node.Sprite("kit/frames/bar_fill_damage");
            bar.burstHealParticle = node.Resources.Load<ParticleEffectScriptable>("ScriptableObjects/ParticleEffects/Healing");
        });

        // The bar that sets the width is on an object of its own, because an empty fill is switched off.
        Image AddFill(string name, string color)
        {
            var fill = bars.Child(name).Fill().Frame("kit/frames/bar_fill_" + color);
            fill.RaycastTarget = false;
            // This object is a direct child of the node and shares the fill's name, because
            // LostHealthClip looks for the Bar under that name. The enemy's bar is anchored at the
            // right, so it shrinks towards its own portrait.
            node.Child(name).Add<Bar>(bar => (bar.Fill, bar.FromRight) = (fill, !isPlayer));
            return fill;
        }
    }

    /// <summary>A clip in which a bar goes from full to empty.</summary>
    static Clip LostHealthClip(string bar) => new Clip(1).Set<Bar>(bar, static (bar, value) => bar.Value = value, (0, 1), (1, 0, Ease.Linear));

    /// <summary>
    /// For alarms that play once. The single key (0, 0) of the calm state keeps the frame white.
    /// </summary>
    static Clip AlarmClip(float length, params ClipKey[] keys) => AlarmClip(length, loops: false, keys);

    /// <summary>Colours the frame red as far as the keys say, from 0 to 1.</summary>
    static Clip AlarmClip(float length, bool loops, params ClipKey[] keys) => new Clip(length, loops)
        .Set<Image>("Frame", static (frame, amount) => frame.Color = Color.Lerp(Color.White, Palette.Coral, amount), keys);
}
