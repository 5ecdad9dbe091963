/*
 * Builds the crystal screen and the prizes of its ring, and defines the three state machines that
 * move them. The stage machine runs on the safe area and goes one way, from Waits through Spins to
 * Bursts, when the panel sets the two triggers. The ground of the ring and each prize have
 * animators of their own, because the panel changes their speed separately from the stage. Both
 * need the same time per turn, so one common speed keeps them in step.
 */
using Vell.Game.Menu;

namespace Vell.Game.Rewards;

static class UnlockTemplate
{
    /// <summary>The centre of the ring on the screen, and the distance of the prizes from it.</summary>
    const float X = 562, Y = 1060, Radius = 414;

    /// <summary>The duration of a turn at the ring's lowest speed, in seconds.</summary>
    const float SecondsPerTurn = 12;
    const float CardScale = .66f;

    // The keys of clips are (seconds, value). The path "" is the animated object itself.
    static readonly StateMachine stage = new StateMachine("Unlocking")
        .Trigger(UnlockPanel.SpinTrigger).Trigger(UnlockPanel.BurstTrigger)
        .State("Waits", new Clip(1.6f, loops: true).Show("Tap", (0, 1)).Scale("Tap", (0, 1), (.8f, 1.06f), (1.6f, 1)).Fade("Words", (0, 1))
            .Fade("Ring", (0, 1)).Scale("Ring", (0, 1)).Show("Flash", (0, 0)).FadeGraphic("White", (0, 0)))
        .State("Spins", new Clip(.3f).Show("Tap", (0, 0)).Fade("Words", (0, 1), (.3f, 0)).Scale("Ring", (0, 1), (.1f, .97f), (.3f, 1, Ease.Back)))
        .State("Bursts", new Clip(.7f).Show("Tap", (0, 0)).Fade("Words", (0, 0)).Fade("Ring", (0, 1), (.3f, .25f)).Scale("Ring", (0, 1), (.5f, 1.12f, Ease.Out))
            .Show("Flash", (0, 1)).FadeGraphic("Flash", (0, 1), (.1f, 1), (.5f, 0)).Scale("Flash", (0, .5f), (.1f, 1.5f, Ease.Out), (.5f, 2))
            .FadeGraphic("White", (0, 0), (.32f, 0), (.5f, RewardTemplate.FlashOpacity)))
        .Transition("Waits", "Spins", duration: 0, Condition.Triggered(UnlockPanel.SpinTrigger))
        .Transition("Spins", "Bursts", duration: 0, Condition.Triggered(UnlockPanel.BurstTrigger));

    /// <summary>
    /// Linear, so that only the animator's speed decides how fast the ring turns. Slowing from 9 to
    /// 1 by 2 per second takes 4 seconds without a speed-up, which plays about 20 seconds of this
    /// clip, or 1 2/3 turns.
    /// </summary>
    static readonly StateMachine ring = new StateMachine("Prize ring").State("Turns", new Clip(SecondsPerTurn, loops: true).Turn("", (0, 0), (SecondsPerTurn, -360, Ease.Linear)));

    /// <summary>
    /// Moves the prize along the circle without turning it, so its cards stay upright. The panel
    /// starts prize i of 8 at i / 8 of the clip: prize 0 at (0, 414), prize 2 at a quarter turn,
    /// (414, 0).
    /// </summary>
    static readonly StateMachine prize = new StateMachine("Prize")
        .State(UnlockPanelRewardPreviewComp.RotatingState, new Clip(SecondsPerTurn, loops: true).Set<UIRect>("", static (prize, angle) =>
            prize.AnchoredPosition = Radius * new Vector2(MathF.Sin(angle), MathF.Cos(angle)), (0, 0), (SecondsPerTurn, 2 * MathF.PI, Ease.Linear)));

    [Template(UnlockPanel.Template)]
    static void Unlock(TemplateNode node)
    {
        // Comes first, because it adds the CameraDepthSorterCanvas that is looked up next.
        var panel = node.SequenceScreen<UnlockPanel>(out var content);
        (panel.ShowsHUDWhileActive, panel.depthHandler) = (false, node.Object.Get<CameraDepthSorterCanvas>()!);
        content.RewardGround(Y, light: .5f, Color.FromHex("#4A2A9A"), Color.FromHex("#160E42"));
        var safe = content.Child("Safe").KeepInSafeArea();
        // The paths in the stage machine are names of direct children of this object: Tap, Words,
        // Ring, Flash and White. Renaming or moving one of them here requires the same change
        // there.
        panel.stageAnimator = safe.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (stage, true));

        var texts = safe.Child("Words").Fill();
        texts.Add<CanvasGroup>();
        panel.nameText = texts.Child("Name").At(62, 158, 1000, 140).Text("", TextStyles.ScreenTitle with { Size = 100 });
        panel.nameText.UpperCase = true;
        texts.Child("Question").At(62, 298, 1000, 64).Text(UIText.Menu("panel_unlock_question"), TextStyles.OnPicture);

        var wheel = safe.Child("Ring").At(X - 530, Y - 530, 1060, 1060);
        wheel.Add<CanvasGroup>();
        var ground = wheel.Child("Ground").Fill().Centered();
        ground.Picture("kit/frames/prize_ring");
        panel.rouletteBG = ground.Add<Animator>(animator => animator.Machine = ring);
        wheel.Child("Light").Rect(Anchor.Center, 0, 0, 660, 660).Picture("kit/fx/glow_white").Color = Color.White.WithAlpha(.55f);
        // A sibling of the turning ground, not its child, so that the prizes don't turn with it.
        panel.previewHolder = wheel.Child("Prizes").Rect(Anchor.Center).UIRect;
        panel.CrystalAvatarArea = safe.Child("Crystal").At(X - 240, Y - 262, 480, 480).UIRect;
        var flash = safe.Child("Flash", active: false).At(X - 600, Y - 600, 1200, 1200).Picture("kit/fx/glow_white");
        flash.Material = Material.Additive;

        var tap = safe.Child("Tap").At(62, 1780, 1000, 140).Centered()
            .Text(UIText.Menu("panel_unlock_tap"), TextStyles.Display(92) with { Fill = CornerColors.Vertical(Color.White, Color.FromHex("#FFE9A8")) });
        tap.UpperCase = true;
        // Fills the screen but lets taps through to the button on the content. It reaches its
        // final opacity .5 seconds into the burst, just when the panel's default burstTime ends.
        safe.Child("White").FillScreen().Flat(Color.White.WithAlpha(0)).RaycastTarget = false;
        (panel.unlockStinger, panel.spinSoundClip, panel.crystalShatter) = (Clip("unlock_stinger"), Clip("unlock_spin"), Clip("crystal_shatter"));
        // The first tap only starts the opening. AdvancePanel calls SpeedUp from the second tap
        // on.
        content.SpeedUpOnTap(panel, panel.AdvancePanel);

        AudioClip Clip(string name) => node.Resources.Load<AudioClip>("audio/effects/" + name);
    }

    [Template(UnlockPanelRewardPreviewComp.Template)]
    static void Preview(TemplateNode node)
    {
        node.Rect(Anchor.Center);
        var cards = node.Child("Cards").Rect(Anchor.Center).PreviewPair(CardScale, new(60, -40));
        // Shown instead of the cards when the ring has just one distinct prize, which would
        // otherwise be obvious.
        var secret = node.Child("Secret", active: false).Rect(Anchor.Center, 0, 0, 190, 190);
        secret.Picture("kit/icons/stranger");
        var animator = node.Add<Animator>(animator => animator.Machine = prize);
        node.Add<UnlockPanelRewardPreviewComp>(preview => (preview.cards, preview.secret, preview.animator) = (cards, secret.Object, animator));
    }
}
