/*
 * Declares the camera views of a bout, each as a ShotScript timeline plus the nodes that it
 * drives. BuildShot puts the aliens on a battle line, whose places come from the Stand clips;
 * BuildFlight uses two free containers instead, which an animator clip moves, so its scripts have
 * no Stand. Both end in AddSingleShotView and AddPlayback, which add the installer, the director
 * and the effect spawners. Matching is the exception: it has a ring and playback, but its own
 * installer and view, and takes its places from a clamp.
 */
using Vell.Game.Battle;

namespace Vell.Arena;

/// <summary>
/// The views of a bout. Each is made for the left alien; for the right one, the same shot is shown from the other side.
/// The scripts list hits, positions (Stand), animations (Act) and camera settings (Film), each with its time in seconds.
/// </summary>
static class ViewTemplates
{
    /// <summary>
    /// Flight names both the animator state and the Move clip that plays it, so the two have to
    /// stay equal.
    /// </summary>
    const string Folder = "Prefabs/Arena/Views/", Flight = "Flight";

    /// <summary>A speed at which both aliens are seen beside each other. It has to stay the same within a shot, or the aliens would move back.</summary>
    const float CalmSpeed = .06f;

    /// <summary>
    /// On this scale .5 is the middle and 1 the usual place: at .8 each alien stands .3 from the
    /// middle, at .56 only .06.
    /// </summary>
    static readonly BattleLinePositionBehaviour apart = AtDistance(.8f, CalmSpeed), close = AtDistance(.56f, CalmSpeed);

    /// <summary>
    /// Two exchanges with swapped roles. Each "hit" starts .3 after its "attack", and the alien
    /// that was struck is then pushed out by 4. Neighbouring places overlap, such as 0 to .6 and .3
    /// to .95, so the aliens glide from one to the next between .3 and .6. Both and Ring each show
    /// the two aliens, so the camera eases out at 2.25 instead of cutting.
    /// </summary>
    [Template(Folder + "Attack")]
    static void Attack(TemplateNode node) => BuildShot(node, new ShotScript("Attack", 2.7f)
        .Hit(.35, 1.3).Hit(1.3, 2.25)
        .Stand(0, .6, apart).Stand(.3, .95, close).Stand(.75, 1.3, Pushed(left: 0, right: 4)).Stand(1.1, 1.85, close)
        .Stand(1.65, 2.25, Pushed(left: 4, right: 0)).Stand(2.05, 2.7, apart)
        .Act(.35, isLeft: true, "attack").Act(.65, isLeft: false, "hit", showsClash: true)
        .Act(1.3, isLeft: false, "attack").Act(1.6, isLeft: true, "hit", showsClash: true)
        .Film(0, 2.25, ShotTarget.Both, 1.2f).Film(2.25, 2.7, ShotTarget.Ring));

    /// <summary>
    /// Has the hits and animations of Attack at the same times, but no push: after each clash both
    /// aliens draw back equally, to .75 and then to .8, and the camera keeps one setting
    /// throughout.
    /// </summary>
    [Template(Folder + "AttackLeap")]
    static void AttackLeap(TemplateNode node) => BuildShot(node, new ShotScript("Attack, from near", 2.7f)
        .Hit(.35, 1.3).Hit(1.3, 2.25)
        .Stand(0, .5, apart).Stand(.3, 1, AtDistance(.55f, CalmSpeed)).Stand(.8, 1.4, AtDistance(.75f, CalmSpeed))
        .Stand(1.2, 1.95, AtDistance(.55f, CalmSpeed)).Stand(1.7, 2.7, apart)
        .Act(.35, isLeft: true, "attack").Act(.65, isLeft: false, "hit", showsClash: true)
        .Act(1.3, isLeft: false, "attack").Act(1.6, isLeft: true, "hit", showsClash: true)
        .Film(0, 2.7, ShotTarget.Both, 1.2f));

    /// <summary>
    /// Each "buff" starts .1 after the camera has turned to its alien: 0 and .1 for the left one,
    /// .95 and 1.05 for the right. The two short hits come only at 2 and 2.1, when both have been
    /// shown and the camera is back on the ring.
    /// </summary>
    [Template(Folder + "LaunchBoostResolve")]
    static void LaunchBoost(TemplateNode node) => BuildShot(node, new ShotScript("Boosts", 2.6f)
        .Hit(2, 2.1).Hit(2.1, 2.2)
        .Stand(0, 2.6, AtDistance(.75f, speed: .25f))
        .Act(.1, isLeft: true, "buff").Act(1.05, isLeft: false, "buff")
        .Film(0, .95, ShotTarget.Left, 1.4f, 1.6f).Film(.95, 1.9, ShotTarget.Right, 1.4f, 1.6f).Film(1.9, 2.6, ShotTarget.Ring),
        identifiers: "LaunchBoostResolve");

    /// <summary>An alien that has had enough gets angry and strikes. The attack that the shot belongs to does its damage only after the shot.</summary>
    [Template(Folder + "Payback")]
    static void Payback(TemplateNode node) => BuildShot(node, new ShotScript("Payback", 2.4f)
        .Hit(.3, 1.1).Hit(1.55, 2.2)
        .Stand(0, 1.4, apart).Stand(1, 1.8, close).Stand(1.5, 2.4, Pushed(left: 0, right: 4))
        .Act(.15, isLeft: true, "buff").Act(1.25, isLeft: true, "attack").Act(1.55, isLeft: false, "hit", showsClash: true)
        .Film(0, 1.1, ShotTarget.Left, 1.35f, 1.6f).Film(1.1, 2.4, ShotTarget.Both, 1.5f, 1.65f),
        identifiers: "Payback");

    /// <summary>
    /// All three places use the speed .5, because a change within the shot would move the aliens
    /// back. The three clashes at .5, .9 and 1.2 fall within the one hit and while the aliens are
    /// at .54.
    /// </summary>
    [Template(Folder + "StaminaDrain")]
    static void StaminaDrain(TemplateNode node) => BuildShot(node, new ShotScript("Stamina drain", 1.8f)
        .Hit(.3, 1.4)
        .Stand(0, .5, AtDistance(.8f, speed: .5f)).Stand(.3, 1.5, AtDistance(.54f, speed: .5f)).Stand(1.3, 1.8, AtDistance(.8f, speed: .5f))
        .Act(.5, isLeft: true, "hit", showsClash: true).Act(.9, isLeft: false, "hit", showsClash: true).Act(1.2, isLeft: true, "hit", showsClash: true)
        .Film(0, 1.8, ShotTarget.Both, 1.3f, 1.55f));

    /// <summary>
    /// Hit, clash and slow motion all start at .5, so a change to one has to move the others too.
    /// The last place lasts from .8 to the end, which keeps the loser pushed out by 9 and tilted
    /// while the camera cuts to the winner at 1.3.
    /// </summary>
    [Template(Folder + "BurstFinish")]
    static void BurstFinish(TemplateNode node) => BuildShot(node, new ShotScript("Burst finish", 3.4f)
        .Hit(.5, 1.2)
        .Stand(0, .6, apart).Stand(.3, 1, close).Stand(.8, 3.4, Pushed(left: 0, right: 9) with { RightRotationXZ = new(0, -14) })
        .Act(.2, isLeft: true, "attack").Act(.5, isLeft: false, "lose", showsClash: true).Act(1.7, isLeft: true, "win")
        .Slow(.5, .8, .3f)
        .Film(0, 1.3, ShotTarget.Both, 1.5f, 1.7f).Film(1.3, 2.6, ShotTarget.Left, 1.4f, 1.65f).Film(2.6, 3.4, ShotTarget.Ring));

    /// <summary>
    /// Nobody attacks here: the right alien tilts and its rotation rate drops to a tenth from the
    /// second place on. The camera cuts to the left one at 1.5, just before its "win" at 1.6.
    /// </summary>
    [Template(Folder + "StaminaFinish")]
    static void StaminaFinish(TemplateNode node) => BuildShot(node, new ShotScript("Stamina finish", 3.2f)
        .Hit(.6, 1.4)
        .Stand(0, 1.4, AtDistance(.75f, CalmSpeed)).Stand(.8, 3.2, AtDistance(.7f, CalmSpeed) with { RightRotationXZ = new(0, -12), RightRotationRateMultiplier = .1f })
        .Act(.8, isLeft: false, "lose").Act(1.6, isLeft: true, "win")
        .Film(0, 1.5, ShotTarget.Right, 1.3f, 1.7f).Film(1.5, 2.5, ShotTarget.Left, 1.5f, 1.65f).Film(2.5, 3.2, ShotTarget.Ring));

    /// <summary>
    /// Both aliens lose, .25 apart, so the camera never singles one out and there is no "win".
    /// </summary>
    [Template(Folder + "MutualStaminaFinish")]
    static void MutualStaminaFinish(TemplateNode node) => BuildShot(node, new ShotScript("Both out of stamina", 2.8f)
        .Hit(.6, 1.4)
        .Stand(0, 1.4, AtDistance(.75f, CalmSpeed)).Stand(.8, 2.8, AtDistance(.68f, CalmSpeed))
        .Act(.7, isLeft: true, "lose").Act(.95, isLeft: false, "lose")
        .Film(0, 1.9, ShotTarget.Both, 1.2f, 1.55f).Film(1.9, 2.8, ShotTarget.Ring));

    /// <summary>The beaten alien flies out of the ring.</summary>
    [Template(Folder + "RingOutFinish")]
    static void RingOut(TemplateNode node)
    {
        // The keys of Move are offsets from the places given here. The left alien rushes from -14
        // to 3 within .4, and at that moment the hit, the clash and the slow motion start and the
        // right one leaves 10, to end at 62 by 1.6. The left one falls back to -5 by 1.1, and the
        // camera turns to it at 1.5, as the celebration appears.
        var winner = BuildFlight(node, left: new(-14, 0), right: new(10, 0), new Clip(3.4f)
            .Move("Left", (0, 0), (.4f, new Vector2(17, 0), Ease.In), (1.1f, new Vector2(9, 0), Ease.Out))
            .Move("Right", (.4f, 0), (.75f, new Vector2(15, 13), Ease.Out), (1.35f, new Vector2(38, 9), Ease.Linear), (1.6f, new Vector2(52, -6), Ease.In))
            .Turn("Right", (.4f, 0), (1.6f, -60))
            .Show("Celebration", (0, 0), (1.5f, 1)), new ShotScript("Ring-out finish", 3.4f)
            .Hit(.4, 1.2)
            .Act(.1, isLeft: true, "attack").Act(.4, isLeft: false, "hit", showsClash: true).Act(1.6, isLeft: true, "win")
            .Slow(.4, .65, .35f)
            .Film(0, .7, ShotTarget.Both, 1.5f, 1.6f).Film(.7, 1.5, ShotTarget.Ring).Film(1.5, 2.7, ShotTarget.Left, 1.4f, 1.65f).Film(2.7, 3.4, ShotTarget.Ring));
        // Starts inactive because the clip's Show key switches it on at 1.5, finding it by this
        // name. It needs the winner's container, so the flight has to be built first.
        var celebration = node.Child("Celebration", active: false);
        celebration.Add<LensTorkParticleEffect>(glow => (glow.torkContainer, glow.effectId) = (winner, SaucerRider.Charged));
        celebration.Add<OnEnableTriggerTorkAnimation>(dance => (dance.TorkContainer, dance.SequenceId) = (winner, SaucerRider.Cheers));
    }

    /// <summary>Both aliens come down from above, into the light.</summary>
    [Template(Folder + "Launch")]
    static void Launch(TemplateNode node)
    {
        // Offsets again: the left alien comes from (-26, 34), hovers at (-18, 6) from .7 and lands
        // at 3. The right one starts .9 later, just as the camera cuts to it, but both leave the
        // hover at 2.7 and land together. There is no hit, so the script offers no part to wait
        // for or repeat.
        BuildFlight(node, left: new(-18, 0), right: new(18, 0), new Clip(3.6f)
            .Move("Left", (0, new Vector2(-8, 34)), (.7f, new Vector2(0, 6), Ease.Out), (2.7f, new Vector2(0, 6)), (3, 0, Ease.In))
            .Move("Right", (.9f, new Vector2(8, 34)), (1.6f, new Vector2(0, 6), Ease.Out), (2.7f, new Vector2(0, 6)), (3, 0, Ease.In)),
            new ShotScript("Launch", 3.6f)
            .Act(0, isLeft: true, "intro").Act(.9, isLeft: false, "intro")
            .Film(0, .9, ShotTarget.Left, 1.5f, 1.35f).Film(.9, 1.8, ShotTarget.Right, 1.5f, 1.35f).Film(1.8, 3.6, ShotTarget.Ring));
        AddLight("LeftLight", -308, 14);
        AddLight("RightLight", 308, -14);

        void AddLight(string name, float x, float turn) => node.Child(name).Place(BattleLine.FromPixels(x), BattleLine.FromPixels(430), turn: turn).Add<SpriteRenderer>(light =>
        {
            (light.Sprite, light.PixelsPerUnit) = (node.Resources.Load<Sprite>("kit/fx/spotlight"), BattleLine.PixelsPerUnit);
            (light.Material, light.Color, light.SortingOrder) = (Material.Additive, Color.White.WithAlpha(.4f), -10);
        });
    }

    // These shots lead from both aliens back to the whole ring, where the teams prepare. The round is announced between the aliens.
    [Template(Folder + "TowardsDoubleAttack")]
    static void TowardsDoubleAttack(TemplateNode node) => BuildLeadIn(node, 1.35f);

    [Template(Folder + "TowardsDoubleDefence")]
    static void TowardsDoubleDefence(TemplateNode node) => BuildLeadIn(node, 1.15f);

    [Template(Folder + "TowardsAttackDefence")]
    static void TowardsAttackDefence(TemplateNode node) => BuildLeadIn(node, 1.25f);

    /// <summary>
    /// Shown while the player chooses, so its timeline is long and falls into two hits, 1 to 6 and
    /// 6 to 12. The script has no places or animations.
    /// </summary>
    [Template(Folder + "Matching")]
    static void Matching(TemplateNode node)
    {
        var line = AddRing(node);
        // The aliens swing to and fro, so that neither covers the other however long the player thinks.
        (line.LargestSwingDegrees, line.RotationalOffsetVelocityDegrees) = (32, 0);
        node.Add<TorkMatchingViewInstaller>();
        // The percentages run from left to right. Two of the entries are symmetrical, such as .24
        // and .76; AttackVersusDefence is not, with the left alien .2 from the middle and the
        // right one .34.
        node.Add<ClampBattleLineByMatchingViewType>(clamp => (clamp.BattleLine, clamp.ClampsByViewType) = (line,
        [
            new() { MatchingViewType = MatchingViewType.AttackVersusAttack, LeftPercent = .24f, RightPercent = .76f, RotationSpeedScale = .3f },
            new() { MatchingViewType = MatchingViewType.AttackVersusDefence, LeftPercent = .3f, RightPercent = .84f, RotationSpeedScale = .22f },
            new() { MatchingViewType = MatchingViewType.DefenceVersusDefence, LeftPercent = .18f, RightPercent = .82f, RotationSpeedScale = .15f },
        ]));
        AddPlayback(node, new ShotScript("Matching", 12)
            .Hit(1, 6).Hit(6, 12)
            .Film(0, 6, ShotTarget.Ring).Film(6, 9, ShotTarget.Both, 1.1f, 1.25f).Film(9, 12, ShotTarget.Ring));
        node.Add<TorkMatchingView>();
        AddHurryClock(node.Child("Hurry", active: false).Place(0, BattleLine.FromPixels(560)), node);
    }

    /// <summary>Adds a clock above the ring, which appears when the time on the board runs short.</summary>
    static void AddHurryClock(TemplateNode clock, TemplateNode view)
    {
        // The keys of clips are (seconds, value). The path "" is the animated object itself.
        var machine = new StateMachine("Hurry").State("Swings", new Clip(.5f, loops: true)
            .Turn("", (0, -12), (.25f, 12), (.5f, -12)).Scale("", (0, 1), (.25f, 1.12f), (.5f, 1)));
        // Fewer pixels per unit make a sprite larger: three quarters of them show the clock at 4/3
        // of its normal size.
        clock.Add<SpriteRenderer>(picture => (picture.Sprite, picture.PixelsPerUnit, picture.SortingLayer) =
            (clock.Resources.Load<Sprite>("kit/icons/timer"), BattleLine.PixelsPerUnit * .75f, SortingLayers.Effects));
        clock.Add<Animator>(animator => animator.Machine = machine);
        // Sits on the view and not on the clock, because the clock starts inactive and could not
        // switch itself on.
        view.Add<EnableWhenTimerIsBeneathValue>(timer => timer.ToEnable = [clock.Object]);
    }

    /// <summary>
    /// Ends at zoom 1, the whole ring, so a ring shot can follow without a jump in size. It has no
    /// hit and leaves the HUD visible.
    /// </summary>
    static void BuildLeadIn(TemplateNode node, float zoom) => BuildShot(node, new ShotScript("Lead-in", .7f)
        .Stand(0, .7, apart)
        .Film(0, .7, ShotTarget.Both, zoom, 1), hidesHUD: false);

    /// <summary>
    /// Without identifiers the installer gets an empty list.
    /// </summary>
    static void BuildShot(TemplateNode node, ShotScript script, bool hidesHUD = true, params List<string> identifiers)
    {
        AddRing(node);
        AddSingleShotView(node, script, hidesHUD, identifiers);
    }

    /// <param name="movement">Moves the two objects that carry the aliens.</param>
    static LeftTorkContainer BuildFlight(TemplateNode node, Vector2 left, Vector2 right, Clip movement, ShotScript script)
    {
        // The clips address the containers by the names Left and Right, so renaming one would
        // leave its keys without a target.
        var leftContainer = node.Layer(Layers.Battle).Child("Left").Place(left.X, left.Y).Add<LeftTorkContainer>();
        node.Child("Right").Place(right.X, right.Y).Add<RightTorkContainer>();
        // With speed 0 the state doesn't advance by itself: the timeline sets its time.
        var machine = new StateMachine("Flight").State(Flight, movement, speed: 0);
        node.Add<Animator>(animator => animator.Machine = machine);
        // Move adds its clip to the script that was passed in and returns the same script. It
        // covers the movement's full length, so a movement has to be as long as its script, as
        // with 3.4 and 3.6 above.
        AddSingleShotView(node, script.Move(0, movement.Length, Flight), hidesHUD: true, []);
        return leftContainer;
    }

    static void AddSingleShotView(TemplateNode node, ShotScript script, bool hidesHUD, List<string> identifiers)
    {
        node.Add<TorkSingleShotViewInstaller>(installer => (installer.HideHUD, installer.Identifiers) = (hidesHUD, identifiers));
        AddPlayback(node, script);
        node.Add<TorkSingleShotView>();
    }

    /// <summary>
    /// Shared by the single shots and Matching. The director takes the finished Timeline, so the
    /// script's clips are all added before this call.
    /// </summary>
    static void AddPlayback(TemplateNode node, ShotScript script)
    {
        node.Add<TorkActivatableView>();
        node.Add<TimelineDirector>(director => director.Asset = script.Timeline);
        node.Add<TimelineSequencer>();
        node.Add<TorkParticleFXSpawner>();
        node.Add<AttackFXSpawner>();
    }

    /// <summary>
    /// Returns the line for Matching, which sets its swing and clamps it; BuildShot needs only the
    /// nodes.
    /// </summary>
    static TorkBattleLine AddRing(TemplateNode node)
    {
        var ring = node.Layer(Layers.Battle).Child("Ring");
        var (left, right) = (ring.Child("Left"), ring.Child("Right"));
        return ring.Add<TorkBattleLine>(line => (line.LeftTorkContainer, line.RightTorkContainer) = (left.Transform, right.Transform));
    }

    /// <param name="distance">1 for the aliens' usual places, .5 for the middle between them.</param>
    static BattleLinePositionBehaviour AtDistance(float distance, float speed)
    {
        // The copy made by "with" changes only the speed and leaves the shared default path as it
        // is.
        var path = TorkEllipticalPath.Default with { VelocityScaleDegrees = speed };
        return new() { LeftDistance = distance, RightDistance = distance, LeftPathAdjustments = path, RightPathAdjustments = path };
    }

    /// <summary>Places the aliens close together, and then moves each outwards by a distance.</summary>
    static BattleLinePositionBehaviour Pushed(float left, float right) => close with { LeftDistanceOffset = left, RightDistanceOffset = right };
}
