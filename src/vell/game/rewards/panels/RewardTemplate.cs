/*
 * Builds the screen that celebrates a received item, and the star that is spawned into it for each
 * tier. Build creates the panel component and passes it to helpers; each adds one group of nodes
 * and stores references, durations and curves in the panel's fields. RewardPanel then drives the
 * result: it plays the states declared here by name or sets their progress, and it shows, hides
 * and reparents the nodes. State names, node names and clip paths must therefore match, both
 * within this class and with the strings in RewardPanel.
 */
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Game.Rewards;

static class RewardTemplate
{
    internal const string Star = "Prefabs/UI/RewardStar";
    /// <summary>
    /// Shared by the exit clip and by characterSlideSpeed, so that at normal speed the figure has
    /// shrunk away just when the card has fully appeared.
    /// </summary>
    const float SlideTime = .32f;

    /// <summary>The opacity of full-screen flashes. A completely white one would hurt the eyes.</summary>
    internal const float FlashOpacity = .4f;

    /// <summary>Where an alien waits before it drops in.</summary>
    static readonly Vector2 above = new(0, 1500);

    // States with speed 0 don't advance by themselves: RewardPanel sets their progress.

    // The keys of clips are (seconds, value). The path "" is the animated object itself.
    static readonly StateMachine white = new StateMachine("White flash")
        .State(RewardPanel.FadedOut, new Clip(1).FadeGraphic("", (0, 0)))
        .State(RewardPanel.FadedIn, new Clip(1).FadeGraphic("", (0, FlashOpacity)))
        .State(RewardPanel.FadeOut, new Clip(1).FadeGraphic("", (0, FlashOpacity), (1, 0, Ease.Out)), speed: 0);

    /// <summary>Hides the card while a figure is revealed in front of it. "In" and "out" refer to the figure: the card is visible when it has faded out.</summary>
    static readonly StateMachine ground = new StateMachine("Reveal ground")
        .State(RewardPanel.FadedOut, new Clip(1).Fade("", (0, 1)))
        .State(RewardPanel.FadeIn, new Clip(1).Fade("", (0, 1), (1, 0)), speed: 0)
        .State(RewardPanel.FadeOut, new Clip(1).Fade("", (0, 0), (.4f, 0), (1, 1)).Scale("", (0, .5f), (.4f, .5f), (1, 1, Ease.Back)), speed: 0);

    /// <summary>
    /// These states advance by themselves, while RewardPanel copies its speed multiplier to the
    /// animator. Empty parks the figure 1500 units up with no shadow, so nothing is visible before
    /// an entrance. An alien lands at .3 s, is squashed to 1.17 x .84 at .37 s and has its normal
    /// shape again at .6 s.
    /// </summary>
    static readonly StateMachine reveal = new StateMachine("Reveal")
        .State(RewardPanel.Empty, new Clip(1).Move("Stand", (0, above)).Scale("Stand", (0, 1)).Scale("Shadow", (0, 0)))
        .State("TorkRewardAnimationIn", new Clip(.6f)
            .Move("Stand", (0, above), (.3f, Vector2.Zero, Ease.In), (.6f, 0))
            .Scale("Stand", (0, new Vector2(.86f, 1.16f)), (.3f, new Vector2(.86f, 1.16f)), (.37f, new Vector2(1.17f, .84f)), (.6f, 1, Ease.Back))
            .Scale("Shadow", (0, .2f), (.3f, 1, Ease.In)))
        .State(RewardPanel.Leap, new Clip(.86f)
            .Move("Stand", (0, 0), (.2f, 0), (.44f, new Vector2(0, 190), Ease.Out), (.64f, Vector2.Zero, Ease.In), (.86f, 0))
            .Scale("Stand", (0, 1), (.18f, new Vector2(1.16f, .84f)), (.3f, new Vector2(.9f, 1.12f)), (.56f, new Vector2(.96f, 1.04f)),
                (.69f, new Vector2(1.14f, .87f)), (.86f, 1, Ease.Back))
            .Scale("Shadow", (0, 1), (.18f, 1.1f), (.44f, .6f, Ease.Out), (.64f, 1, Ease.In)))
        .State("CharacterRewardAnimationIn", new Clip(.5f)
            .Move("Stand", (0, new Vector2(-1000, 0)), (.5f, Vector2.Zero, Ease.Back)).Scale("Stand", (0, 1)).Scale("Shadow", (0, 0), (.2f, 0), (.5f, 1)))
        .State("TorkRewardAnimationOut", CreateExitClip())
        .State("CharacterRewardAnimationOut", CreateExitClip());

    /// <summary>
    /// The star hits at .14 s, when it is smallest and the light is brightest. Both clips address
    /// children, so the root keeps the position that ShowStars gives it.
    /// </summary>
    static readonly StateMachine stamp = new StateMachine("Star")
        .State("Stamped", new Clip(.5f).Scale("Star", (0, 1.6f), (.14f, .9f, Ease.In), (.24f, 1, Ease.Back)).Turn("Star", (0, 24), (.14f, 0))
            .FadeGraphic("Light", (0, 0), (.1f, 0), (.14f, .8f), (.5f, 0)).Scale("Light", (0, .6f), (.14f, .8f), (.5f, 1.5f, Ease.Out)));

    /// <summary>Shrinks the figure into its card.</summary>
    static Clip CreateExitClip() => new Clip(SlideTime).Scale("Stand", (0, 1), (.08f, 1.06f), (SlideTime, .3f, Ease.In))
        .Move("Stand", (0, 0), (SlideTime, new Vector2(0, 240), Ease.In)).Scale("Shadow", (0, 1), (SlideTime, 0));

    [Template(RewardPanel.Template)]
    static void Build(TemplateNode node)
    {
        var panel = node.SequenceScreen<RewardPanel>(out var content);
        panel.ShowsHUDWhileActive = false;
        content.RewardGround(y: 880, light: .95f, Color.FromHex("#5B34C0"), Color.FromHex("#1B0F48"));
        var safe = content.Child("Safe").KeepInSafeArea();
        safe.ShowTray();
        Prize(panel, safe.Child("Prize").At(562, 900, 0, 0));
        Figure(panel, safe.Child("Figure").Fill());
        safe.Child("Twinkle").At(562, 800, 0, 0).Sparkles(rate: 9, burst: 0, speed: 12).PlaysOnActivation = true;
        Heading(panel, safe.Child("Heading").At(172, 174, 780, 207).Centered());
        // A child of the content and not of the safe area, so that the flash also covers the
        // margins of the screen.
        Flash(panel, content.Child("White").Fill());
        Sounds(panel, node);
        // While the request to tap is visible, a tap hides it, which ends the wait in Reveal.
        // Before that, a tap speeds the sequence up.
        content.SpeedUpOnTap(panel, panel.AdvanceReveal);
    }

    [Template(Star)]
    static void BuildStar(TemplateNode node)
    {
        node.Rect(Anchor.Center, 0, 0, 136, 136);
        node.Child("Star").Fill().Centered().Picture("kit/icons/star_full");
        var light = node.Child("Light").Rect(Anchor.Center, 0, 0, 380, 380).Picture("kit/fx/glow_amber");
        light.Material = Material.Additive;
        node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (stamp, true));
    }

    static void Prize(RewardPanel panel, TemplateNode prize)
    {
        // The states of the ground animator fade the path "", so the group has to be on the same
        // object as the animator.
        prize.Add<CanvasGroup>();
        // When a figure leaves, the card stays hidden for the first 40% of the exit, .32 * .4 =
        // .128 s, and then grows from half its size. For crystals the panel plays FadedOut
        // instead, which shows the prize from the start.
        panel.CharacterRewardBackgroundAnimator = prize.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (ground, true));
        // FlyTo moves this node under a button of the tray, and CleanPanel brings it back before
        // the panel returns to its pool.
        var flying = prize.Child("Flying").Rect(Anchor.Center);
        var crystal = flying.Child("Crystal").Rect(Anchor.Center, 0, 0, 620, 620);
        crystal.Add<Bob>(bob => bob.Height = 26);
        panel.CrystalArea = crystal.UIRect;
        var card = flying.Child("Card").Rect(Anchor.Center, 0, 0, 249, 300);
        // Enlarges the card and not "Flying", whose scale RewardPanel resets to 1 and animates.
        card.Transform.LocalScale = new(1.7f);
        card.TierFrame().Picture.RaycastTarget = false;
        // The art is 213 high and aligned to the top, so the mask cuts off its lowest 9 units.
        var window = card.Child("Window").Rect(Anchor.Top, 0, -18, 213, 204);
        window.Add<RectMask>();
        (panel.RewardComp, panel.CardArea) = (flying.UIRect, card.Object);
        panel.RewardAvatarArea = window.Child("Art").Rect(Anchor.Top, 0, 0, 213, 213).UIRect;
        panel.cardName = card.Child("Name").Rect(Anchor.Bottom, 0, 18, 209, 60).Text("", TextStyles.Number with { Outline = 4, Shadow = 3 });
        panel.InfoArea = card.Child("Info").Fill().UIRect;
        // Outside "Flying", so that the burst keeps its size while ShowSale shrinks the card to
        // nothing.
        panel.SellBurstLocation = prize.Child("Sale", active: false).Rect(Anchor.Center).Object;
        panel.SellPremiumCurrencyBurst = prize.Resources.Load<ParticleEffectScriptable>("ScriptableObjects/ParticleEffects/MoneyBurst");
        panel.animationTime = .62f;
        panel.waitBeforeFinish = .22f;
        // The card rises a little first, then falls into the tray with increasing speed.
        panel.verticalMotion = new(new(0, 1, 0, 0), new(.28f, 1.1f, 0, 0), new(1, 0, -2.6f, 0));
        panel.horizontalMotion = Curve.Ease(0, 1, 1, 0);
        // The card ends at 1.7 * .16 = .272 of its authored size, about 68 x 82, and a crystal at
        // about 99 x 99.
        panel.scaleMotion = new(new(0, 1, 0, 0), new(.25f, 1.08f, 0, 0), new(1, .16f, -2.6f, 0));
    }

    static void Figure(RewardPanel panel, TemplateNode figure)
    {
        // Holds the stars and the nameplate too, so they all fade together with the figure on its
        // exit. ClearReveal sets the opacity back to 1 for the next use.
        panel.CharacterRewardCanvasGroup = figure.Add<CanvasGroup>();
        var stage = figure.Child("Stage").At(562, 1300, 0, 0);
        // A sibling of "Stand", so that the shadow stays on the ground while the figure leaps.
        stage.Child("Shadow").Rect(Anchor.Center, 0, 0, 610, 120).Picture("kit/fx/shadow", keepsShape: false);
        // Both areas reach from 318 - 340 = -22 to 658 above this point. Scaling it therefore
        // squashes a figure towards its feet, not its middle.
        var stand = stage.Child("Stand").Rect(Anchor.Center);
        panel.TorkFullScreenRewardArea = stand.Child("Alien").Rect(Anchor.Center, 0, 318, 680, 680).UIRect;
        panel.CharacterFullScreenRewardArea = stand.Child("Hero").Rect(Anchor.Center, 0, 318, 680, 680).UIRect;
        panel.RevealAnimator = stage.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (reveal, true));
        panel.characterSlideSpeed = SlideTime;
        panel.fadeInAnimationTime = .4f;

        panel.StarRect = figure.Child("Stars").At(562, 1424, 0, 0).UIRect;
        // A single key gives the same delay for each star. At .15 s the next one appears just
        // after the previous one has hit at .14 s, while its light still fades.
        panel.starDelayCurve = new(new Curve.Key(0, .15f));

        var plate = figure.Child("Nameplate").Fill();
        panel.NameplateCanvasGroup = plate.Add<CanvasGroup>();
        var row = plate.Child("Name").At(62, 1502, 1000, 140);
        row.Row(24);
        panel.typeImage = row.Child("Type").PreferredSize(104, 104).Picture("kit/icons/type_ember");
        // Keeps a long name from squeezing the icon. PrepareReveal replaces the sprite, or hides
        // the icon if the item has no type.
        panel.typeImage.Object.Get<LayoutElement>()!.MinWidth = 104;
        panel.nameTextMesh = row.Child("Text").Text("", TextStyles.Victory with { Size = 120, OutlineColor = Color.FromHex("#4A1A3A") });
        panel.nameTextMesh.UpperCase = true;
        panel.titleText = plate.Child("Title").At(62, 1660, 1000, 70).Text("", TextStyles.OnPicture with { Size = 48, Fill = Color.FromHex("#FFE9D0") });

        // Must start inactive, because AdvanceReveal would otherwise spend the first tap on hiding
        // it instead of speeding up.
        var continueText = figure.Child("GoOn", active: false).At(62, 1800, 1000, 80);
        continueText.Text(UIText.Menu("panel_battleresult_instruction_tap_to_finish"), TextStyles.OnPicture with { Size = 52, Fill = Color.FromHex("#FFE9A8") }).UpperCase = true;
        panel.tapToContinue = continueText.Object;

        panel.PlayOnCharacterReveal = [figure.Child("Arrival").At(562, 850, 0, 0).Sparkles(rate: 0, burst: 20, speed: 900)];
        panel.PlayOnCharacterEmote = [figure.Child("Burst").At(562, 950, 0, 0).Sparkles(rate: 0, burst: 26, speed: 700)];
        panel.PlayOnCharacterSlideOut = [figure.Child("Leaving").At(562, 950, 0, 0).Sparkles(rate: 0, burst: 14, speed: 420)];
    }

    static void Heading(RewardPanel panel, TemplateNode heading)
    {
        // The order matters: PrepareReveal picks a heading by index, 0 for crystals, 1 for heroes
        // and 2 for aliens. Each word also completes a text key, such as "panel_reward_new_loot".
        panel.Headings = [.. new[] { "loot", "character", "alien" }.Select(kind =>
        {
            var ribbon = heading.Child(kind, active: false).Fill();
            ribbon.Picture("kit/frames/ribbon_victory");
            ribbon.Child("Text").Fill(110, 22, 110, 58).Text(UIText.Menu("panel_reward_new_" + kind), TextStyles.Victory with { Size = 76 }).UpperCase = true;
            return ribbon.Object;
        })];
    }

    static void Flash(RewardPanel panel, TemplateNode white)
    {
        // The flash fills the screen, so as a raycast target it would catch the taps meant for the
        // content.
        white.Flat(Color.White).RaycastTarget = false;
        white.Add<OnEnablePlayUISoundEffect>(sound => sound.menuAudio = UISoundManager.MenuAudio.RewardFlashIcon);
        panel.WhiteFade = white.Object;
        // Qualified because the parameter has the same name as the state machine.
        panel.CharacterWhiteFadeAnimator = white.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (RewardTemplate.white, true));
    }

    /// <summary>
    /// The first three stars share one clip, which ShowStars plays at pitches of 1, 1.1225 and
    /// about 1.26. The fourth and fifth have their own, at normal pitch.
    /// </summary>
    static void Sounds(RewardPanel panel, TemplateNode node)
    {
        (panel.Star1to3, panel.Star4, panel.Star5) = (Clip("star_1to3"), Clip("star_4"), Clip("star_5"));
        panel.BeamLoop = Clip("reward_beam_loop");
        (panel.RewardBouncesClip, panel.RewardBouncesIntoClip) = (Clip("reward_bounce_out"), Clip("reward_into_tray"));

        AudioClip Clip(string name) => node.Resources.Load<AudioClip>("audio/effects/" + name);
    }
}
