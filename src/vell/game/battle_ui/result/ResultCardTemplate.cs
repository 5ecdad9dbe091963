/*
 * Builds the card and fills the fields of ExpVisualizerComp, which its Configure needs. That
 * component drives the first machine: ShowLevelUp hides or shows the button, while Bounce acts in
 * a second layer, so neither interrupts the other. The second machine belongs to the sign for a
 * new level and needs no parameter. Clips address children by name, so Card, Button and Arrow must
 * be called the same in both places.
 */
using Vell.Game.Menu;

namespace Vell.Game.BattleUi;

/// <summary>An alien's card with its experience bar, over which the button to level it up appears.</summary>
static class ResultCardTemplate
{
    /// <summary>The button is scaled down, because it is made for wider places.</summary>
    const float ButtonScale = .62f, ButtonWidth = 316, ButtonHeight = 104;

    // The keys of clips are (seconds, value).
    static readonly StateMachine machine = new StateMachine("Experience")
        .Bool(ExpVisualizerComp.ShowsLevelUpParameter).Trigger(ExpVisualizerComp.BounceTrigger)
        .State("Learns", new Clip(1).Show("Button", (0, 0)))
        .State("Rises", new Clip(.3f).Show("Button", (0, 1)).Scale("Button", (0, .3f), (.3f, 1, Ease.Back)))
        .Transition("Learns", "Rises", duration: 0, Condition.True(ExpVisualizerComp.ShowsLevelUpParameter))
        .Transition("Rises", "Learns", duration: 0, Condition.False(ExpVisualizerComp.ShowsLevelUpParameter))
        .NextLayer()
        .State("Rests", new Clip(1).Scale("Card", (0, 1)))
        .State("Bounces", new Clip(.34f).Scale("Card", (0, 1), (.08f, new Vector2(1.12f, .9f)), (.2f, new Vector2(.95f, 1.08f)), (.34f, 1)))
        .FromAny("Bounces", duration: 0, Condition.Triggered(ExpVisualizerComp.BounceTrigger))
        .Transition("Bounces", "Rests", duration: 0, Condition.Played());

    static readonly StateMachine arrowMachine = new StateMachine("New level")
        .State("Arrives", new Clip(.45f).Scale("Arrow", (0, 0), (.3f, 1, Ease.Back)).Move("Arrow", (0, new Vector2(0, -120)), (.45f, Vector2.Zero, Ease.Back)));

    public static ExpVisualizerComp Build(TemplateNode node)
    {
        // The bars, the gain and the button are children of the node, not of the card, so the
        // Bounces clip, which scales Card, leaves them still.
        var card = node.Child("Card").Rect(Anchor.Top, 0, 0, 318, 350).Centered();
        card.TierFrame();
        var face = card.Child("Face").Rect(Anchor.Top, 0, -17, 284, 246).Add<RawImage>(face => (face.CornerRadius, face.RaycastTarget) = (26, false));
        var name = card.Child("Name").Strip(Anchor.Top, 54, -18, 26, 26).Text("", TextStyles.Display(40));
        name.UpperCase = true;
        var level = card.Child("Level").Strip(Anchor.Bottom, 60, 14, 20, 20).Text("", TextStyles.Number);

        // Reached lies under Learned and shows where Learned hasn't got to yet. If 200 experience
        // are needed and the alien rose from 50 to 120, Configure sets Learned to .25 and Reached
        // to .6, and StartAnimation then fills Learned up to .6.
        var reachedBar = AddBar("Reached", KitPanels.BarColor.Heal);
        var learnedBar = AddBar("Learned", KitPanels.BarColor.Xp);
        var gain = node.Child("Gain").Rect(Anchor.Top, 0, -364, 290, 56).Text("", TextStyles.SmallNumber);
        var button = node.Child("Button", active: false).Rect(Anchor.Bottom, 0, -26, ButtonWidth, ButtonHeight).Centered();
        // 316 / .62 is about 510, and 104 / .62 about 168. The button is laid out at that size and
        // then shrunk to 316 by 104. The finger gets the outer area, which isn't scaled.
        var buttonArea = button.Child("Place").Rect(Anchor.Center, 0, 0, ButtonWidth / ButtonScale, ButtonHeight / ButtonScale);
        buttonArea.Transform.LocalScale = new(ButtonScale);
        var animator = node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (machine, true));
        return node.Add<ExpVisualizerComp>(alien =>
        {
            (alien.CharacterAvatar, alien.AlienName, alien.LevelNumber, alien.AddedXPText) = (face, name, level, gain);
            (alien.BaseXPAmount, alien.AddedXPAmount, alien.Animator) = (learnedBar, reachedBar, animator);
            (alien.levelUpButtonArea, alien.pointyFingerArea, alien.LevelUpIcon) = (buttonArea.UIRect, button.UIRect, AddNewLevelSign(node));
            alien.xpUpClip = node.Resources.Load<AudioClip>("audio/effects/experience_loop");
        });

        Bar AddBar(string name, KitPanels.BarColor color)
        {
            // Starts 14 units below the card, which is 350 high.
            var bar = node.Child(name).Rect(Anchor.Top, 0, -364, 290, 56).Bar(color, value: 0);
            // Both bars have the same background, so one of them doesn't draw it.
            if (name == "Learned") bar.Object.Get<Image>()!.Color = Color.White.WithAlpha(0);
            return bar;
        }
    }

    /// <summary>Adds the sign over the card and bar of an alien that has just reached a new level.</summary>
    static SceneObject AddNewLevelSign(TemplateNode card)
    {
        var sign = card.Child("NewLevel", active: false).Fill();
        // With a rate of 0 there is just the burst of 16, when the sign is activated.
        sign.Child("Sparkles").Rect(Anchor.Top, 0, -175).Sparkles(rate: 0, burst: 16, speed: 700).PlaysOnActivation = true;
        // Covers the two experience bars, which ShowNewLevel has just set to 0.
        sign.Child("Bar").Rect(Anchor.Top, 0, -364, 290, 56).Bar(KitPanels.BarColor.Player);
        sign.Child("Text").Rect(Anchor.Top, 0, -364, 240, 56).Text(UIText.Menu("panel_battleresult_new_level"), TextStyles.SmallNumber).UpperCase = true;
        sign.Child("Arrow").Rect(Anchor.TopRight, 10, -76, 92, 92).Centered().Picture("kit/icons/arrow_up");
        sign.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (arrowMachine, true));
        return sign.Object;
    }
}
