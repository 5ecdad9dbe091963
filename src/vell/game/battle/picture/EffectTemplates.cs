/*
 * Builds the effects, auras and dust of a battle from sprites, particle systems and small picture
 * components. A method with a Template attribute fills the node that it is given, often through a
 * shared builder such as Hit, Shot, Puddle or AddAura, and EffectPool can load an effect by its
 * path. The builders rest on Picture and on particle styles, where the caller's values are applied
 * after the shared ones. Renderers and particle systems are created first and then handed to
 * components such as AbilityPicture. An effect that has to end by itself needs an EffectLifetime
 * that outlasts its longest part.
 */
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Game.Battle;

/// <summary>
/// The effects of shots, hits, swaps and buffs. Each type of alien has its own colour. Particles with the look of an ability are called crumbs.
/// </summary>
static class EffectTemplates
{
    static readonly Color tide = Color.FromHex("#4FB4FF"), ember = Color.FromHex("#FF8A2B"), stone = Color.FromHex("#E0B98A"),
        gale = Color.FromHex("#BFE9FF"), bloom = Color.FromHex("#8BE05A");
    static readonly Color dust = Color.FromHex("#E8D9F2");

    /// <summary>
    /// The height at which Dash places both of its particle sources, above the feet that the effect
    /// follows.
    /// </summary>
    static readonly float bodyHeight = BattleLine.FromPixels(170);

    /// <summary>In seconds: longer than any effect lasts. The sprite stays until its effect ends it.</summary>
    const float UntilEnd = 60;

    // Each type bursts in its own way: water splashes, fire rises, stones drop, wind whirls, petals float.
    [Template("Templates/Effects/HitTide")]
    static void HitTide(TemplateNode effect) => Hit(effect, tide, "tide", burst =>
        (burst.Direction, burst.Gravity, burst.Speed) = ((25, 155), new(0, -80), (18, 40)));

    /// <summary>
    /// What a type does not set keeps the value from Hit or AddCrumbs. Here the drag of 3 replaces
    /// Hit's 1.5, while the speed stays at 14 to 34.
    /// </summary>
    [Template("Templates/Effects/HitEmber")]
    static void HitEmber(TemplateNode effect) => Hit(effect, ember, "ember", burst =>
        (burst.Gravity, burst.Drag) = (new(0, 45), 3));

    /// <summary>
    /// The drag of 0 is set on purpose: without it the stones would be slowed by the 1.5 that Hit
    /// sets for all types.
    /// </summary>
    [Template("Templates/Effects/HitStone")]
    static void HitStone(TemplateNode effect) => Hit(effect, stone, "stone", burst =>
        (burst.Direction, burst.Gravity, burst.Drag) = ((10, 170), new(0, -110), 0));

    /// <summary>
    /// The spin has only positive values, so all particles turn the same way, whereas the shared
    /// range of -300 to 300 mixes both directions. The star turns by 120 degrees instead of 16 to
    /// match.
    /// </summary>
    [Template("Templates/Effects/HitGale")]
    static void HitGale(TemplateNode effect) => Hit(effect, gale, "gale", burst =>
        (burst.Speed, burst.Spin, burst.Drag) = ((24, 44), (500, 800), 3.5f), turn: 120);

    /// <summary>
    /// These particles live longest of all hits. The last is emitted after .01 seconds and gone
    /// after .96, just before Hit's lifetime of 1 second ends the effect, so a longer life would be
    /// cut off.
    /// </summary>
    [Template("Templates/Effects/HitBloom")]
    static void HitBloom(TemplateNode effect) => Hit(effect, bloom, "bloom", burst =>
        (burst.Gravity, burst.Drag, burst.Lifetime) = (new(0, -9), 3.5f, (.6f, .95f)));

    /// <summary>
    /// The colour of a shot tints only its glow. The trail is white and the particles keep the
    /// colours of their sprite.
    /// </summary>
    [Template("Templates/Effects/ShotTide")]
    static void ShotTide(TemplateNode effect) => Shot(effect, tide, "bit_tide");

    [Template("Templates/Effects/ShotEmber")]
    static void ShotEmber(TemplateNode effect) => Shot(effect, ember, "bit_ember");

    [Template("Templates/Effects/ShotStone")]
    static void ShotStone(TemplateNode effect) => Shot(effect, stone, "bit_stone");

    [Template("Templates/Effects/ShotGale")]
    static void ShotGale(TemplateNode effect) => Shot(effect, gale, "bit_gale");

    [Template("Templates/Effects/ShotBloom")]
    static void ShotBloom(TemplateNode effect) => Shot(effect, bloom, "bit_bloom");

    /// <summary>
    /// The two sides of a swap differ only in the colour of the rays and the glow. The sparkles and
    /// puffs are the same for both.
    /// </summary>
    [Template("Templates/Effects/SwapVell")]
    static void SwapVell(TemplateNode effect) => Swap(effect, Palette.Amber);

    [Template("Templates/Effects/SwapDrosk")]
    static void SwapDrosk(TemplateNode effect) => Swap(effect, Palette.Coral);

    /// <summary>The modest effect with which the hero returns after a defeat.</summary>
    [Template("Templates/Effects/QuietReturn")]
    static void QuietReturn(TemplateNode effect)
    {
        // Has no FighterFollower, so it stays where it was shown and has to be shown by position.
        effect.Layer(Layers.Battle);
        // Must outlast the particles of Burst, which are gone after .01 + .7 = .71 seconds.
        effect.Add<EffectLifetime>(lifetime => lifetime.Seconds = .8f);
        Burst(effect, "puff", 12);
    }

    /// <summary>Shows the icon of an ability over the fighter that uses it, while light and particles gather around the fighter.</summary>
    [Template("Templates/Effects/Announcement")]
    static void Announcement(TemplateNode effect)
    {
        effect.Layer(Layers.Battle);
        // Covers every part with given times: the light takes .4 + .02 + .2 = .62 seconds, the
        // gathering particles .36 + .34 = .7, and the icon .16 + .42 + .2 = .78.
        effect.Add<EffectLifetime>(lifetime => lifetime.Seconds = 1.1f);
        // EffectPool.Show with a fighter calls Follow on this component, so the effect cannot be
        // shown that way without it.
        effect.Add<FighterFollower>();
        var glow = Pop(effect, "Glow", "glow_white", 0, 470, 2.2f, pop => (pop.StayTime, pop.FadeTime, pop.Opacity) = (.4f, .25f, .6f), additive: true);
        var light = Pop(effect, "Light", "glow_white", 0, 190, 3.6f,
            pop => (pop.GrowTime, pop.StayTime, pop.FadeTime, pop.Size, pop.Opacity, pop.Ease) = (.4f, .02f, .2f, (1.3f, .7f), .5f, Ease.In), additive: true);
        // Shrinks from 1.5 to .45 of its size. Together with Ease.In, this makes the ring close in
        // on the fighter rather than spread.
        var ring = FloorRing(effect, "Ring", pop => (pop.GrowTime, pop.FadeTime, pop.Size, pop.Opacity, pop.Ease) = (.42f, .12f, (1.5f, .45f), .9f, Ease.In));
        // Negative speeds with a radial direction draw the particles from a round area towards its
        // middle. Their source stops after .36 seconds, shortly before the light has finished
        // gathering at .4.
        var gathering = AddCrumbs(effect.Child("Gathering").Place(0, BattleLine.FromPixels(200)), style =>
        {
            (style.Rate, style.Duration, style.Lifetime, style.Speed) = (46, .36f, (.22f, .34f), (-34, -24));
            (style.IsRound, style.IsRadial, style.Area, style.Growth, style.FadeFrom) = (true, true, new(BattleLine.FromPixels(280)), (1, .35f), .8f);
        });
        var picture = Pop(effect, "Picture", "sparkle", 0, 470, 1.55f,
            pop => (pop.GrowTime, pop.StayTime, pop.FadeTime, pop.Size, pop.Drift) = (.16f, .42f, .2f, (.3f, 1), new(0, BattleLine.FromPixels(26))));
        // Hands over parts that were created above, so this has to come after them. The particles
        // got no sprite here, unlike those of Shot, which set one.
        effect.Add<AbilityPicture>(look => (look.picture, look.lights, look.crumbs) = (picture, [glow, light, ring], [gathering]));
    }

    /// <summary>The trail behind a fighter that runs at the opponent.</summary>
    [Template("Templates/Effects/Dash")]
    static void Dash(TemplateNode effect)
    {
        effect.Layer(Layers.Battle);
        // Infinity minus any frame time is still infinity, so the trail does not end by itself. It
        // lasts until EndIn sets a finite time, and Activated restores infinity when the pool
        // shows the effect again.
        effect.Add<EffectLifetime>(lifetime => lifetime.Seconds = float.PositiveInfinity);
        effect.Add<FighterFollower>();
        // Emits from an area 130 pixels high, around the middle of the body, and slightly more
        // upwards than downwards: 165 to 190 degrees, where 180 is straight back.
        var crumbs = AddCrumbs(effect.Child("Crumbs").Place(0, bodyHeight), style =>
        {
            (style.Rate, style.Lifetime, style.Speed, style.Direction) = (36, (.45f, .7f), (26, 42), (165, 190));
            (style.Area, style.Growth) = (new(BattleLine.FromPixels(60), BattleLine.FromPixels(130)), (1.1f, .3f));
        }, SortingLayers.Default);
        // Turn and spin are set to 0 to replace the random values of AddCrumbs. The streaks have
        // to lie along their path, which is exactly 180 degrees, or they would not look like wind.
        var wind = AddCrumbs(effect.Child("Wind").Place(0, bodyHeight), style =>
        {
            (style.Sprite, style.Material, style.Rate, style.Lifetime) = (LoadSprite(effect, "gleam"), Material.Additive, 26, (.25f, .4f));
            (style.Speed, style.Direction, style.Turn, style.Spin) = ((44, 64), 180, 0, 0);
            (style.Size, style.Area) = ((BattleLine.FromPixels(12), BattleLine.FromPixels(24)), new(BattleLine.FromPixels(40), BattleLine.FromPixels(150)));
        }, SortingLayers.Default);
        // AddCrumbs leaves the sorting order alone. With -1, both systems are drawn behind
        // whatever has order 0 on the same layer.
        crumbs.SortingOrder = wind.SortingOrder = -1;
        // Replaces the icon that announced the ability, so it appears later.
        var picture = Pop(effect, "Picture", "sparkle", 0, 496, 1.35f,
            pop => (pop.Delay, pop.GrowTime, pop.StayTime, pop.Size) = (.62f, .14f, UntilEnd, (1.1f, 1)));
        // The wind counts as a light and not as crumbs, because it has a sprite of its own that
        // does not depend on the ability.
        effect.Add<AbilityPicture>(look => (look.picture, look.lights, look.crumbs) = (picture, [wind], [crumbs]));
        // Gets the same two particle systems as AbilityPicture, and the object of the icon rather
        // than its renderer.
        effect.Add<DashTrail>(dash => (dash.clouds, dash.picture) = ([crumbs, wind], picture.Object));
    }

    /// <summary>Shows that a fighter gets a buff.</summary>
    [Template("Templates/Effects/Gift")]
    static void Gift(TemplateNode effect)
    {
        // The moment at which the falling icon is meant to reach the fighter. The glow and the
        // lower ring start then, the upper ring .14 seconds later.
        const float Arrival = .3f;
        effect.Layer(Layers.Battle);
        // Just enough for the rising particles: their source runs for .6 seconds and each lives
        // for up to .8, which makes 1.4. The upper ring is done earlier, after .44 + .12 + .25 +
        // .25 = 1.06.
        effect.Add<EffectLifetime>(lifetime => lifetime.Seconds = 1.4f);
        effect.Add<FighterFollower>();
        var glow = Pop(effect, "Glow", "glow_white", 0, 190, 3.8f,
            pop => (pop.Delay, pop.StayTime, pop.FadeTime, pop.Opacity) = (Arrival, .04f, .26f, .5f), additive: true);
        // FloorRing flattens the way up, too, so the rings rise by 300 pixels.
        var lowRing = FloorRing(effect, "Low", pop => (pop.Delay, pop.GrowTime, pop.StayTime, pop.FadeTime, pop.Size, pop.Drift) =
            (Arrival, .12f, .25f, .25f, (.4f, 1), new(0, BattleLine.FromPixels(1000))));
        var highRing = FloorRing(effect, "High", pop => (pop.Delay, pop.GrowTime, pop.StayTime, pop.FadeTime, pop.Size, pop.Drift) =
            (Arrival + .14f, .12f, .25f, .25f, (.4f, .85f), new(0, BattleLine.FromPixels(1000))));
        // Starts at once and not at Arrival, so the particles are already rising while the icon
        // comes down.
        var rising = AddCrumbs(effect.Child("Rising").Place(0, BattleLine.FromPixels(60)), style =>
        {
            (style.Rate, style.Duration, style.Lifetime, style.Speed, style.Direction) = (34, .6f, (.5f, .8f), (12, 22), (80, 100));
            (style.Area, style.Growth) = (new(BattleLine.FromPixels(150), BattleLine.FromPixels(40)), (.5f, 1));
        });
        // BuffArrivalPicture sits on this node and the icon on a child of it, so the two have
        // separate transforms.
        var falling = effect.Child("Falling");
        var picture = Picture(falling.Child("Picture"), "sparkle", 1.7f, SortingLayers.Effects);
        falling.Add<BuffArrivalPicture>(arrival => arrival.picture = picture);
        effect.Add<AbilityPicture>(look => (look.picture, look.lights, look.crumbs) = (picture, [glow, lowRing, highRing], [rising]));
    }

    /// <summary>The effect of the blow that decides a battle. It is short, because time nearly stands still meanwhile.</summary>
    [Template("Templates/Effects/LastBlow")]
    static void LastBlow(TemplateNode effect)
    {
        effect.Layer(Layers.Battle);
        // Counted in game time by EffectLifetime, so it passes as slowly as the battle does. The
        // longest parts are the particles with .71 seconds and the rays with .03 + .16 + .3 = .49.
        effect.Add<EffectLifetime>(lifetime => lifetime.Seconds = 1);
        Pop(effect, "Rays", "rays", 0, 0, 1.3f, pop => (pop.GrowTime, pop.StayTime, pop.FadeTime, pop.Turn, pop.Opacity) = (.03f, .16f, .3f, 25, .9f), additive: true);
        Pop(effect, "Glow", "glow_white", 0, 0, 5, pop => (pop.GrowTime, pop.StayTime, pop.FadeTime, pop.Opacity) = (.02f, .03f, .2f, .8f), additive: true);
        // Not additive, so Pop puts it on the Effects layer in normal colours, while the rays and
        // the glow are light on the Foreground layer.
        Pop(effect, "Star", "impact", 0, 0, 1.6f, pop => (pop.GrowTime, pop.StayTime, pop.FadeTime, pop.Turn) = (.03f, .08f, .12f, 10));
        Burst(effect, "sparkle", 30);
    }

    [Template("Templates/Effects/Brambles")]
    static void Brambles(TemplateNode effect)
    {
        // Gets no EffectLifetime, so whoever shows the brambles has to remove them. PicturePop
        // only fades the vines and does not end the effect.
        effect.Layer(Layers.Battle);
        var vines = effect.Child("Vines").Place(0, BattleLine.FromPixels(50));
        // Order 2 lies above pictures of order 0 on this layer, but below the dust, which Dust
        // gives order 3.
        Picture(vines, "brambles", 1, SortingLayers.Default).SortingOrder = 2;
        // Takes 6 seconds altogether, as long as the effect zone lasts.
        vines.Add<PicturePop>(pop => (pop.GrowTime, pop.StayTime, pop.FadeTime, pop.Size) = (.3f, 5.4f, .3f, (.2f, 1)));
        Burst(vines.Child("Thorns"), "bit_thorn", 16);
        Burst(vines.Child("Leaves"), "bit_bloom", 10);
        // Starts when the object is enabled and loops, so the sound goes on until the object is
        // deactivated or destroyed, even if the vines have already faded. The mixer group makes it
        // follow the volume of gameplay sounds.
        effect.Add<AudioSource>(source =>
        {
            (source.Clip, source.Loop, source.PlayOnEnable, source.Volume) = (effect.Resources.Load<AudioClip>("audio/effects/zone_loop"), true, true, .2f);
            source.Group = effect.Resources.Load<AudioMixer>(AudioPlayer.audioMixerLocation).FindGroup(AudioPlayer.soundEffectGameplayMixerGroupName);
        });
    }

    /// <summary>
    /// The first colour fills the hole, the second one paints its rim.
    /// </summary>
    [Template("Templates/Effects/IceHole")]
    static void IceHole(TemplateNode effect) => Puddle(effect, Color.FromHex("#123A78"), Color.FromHex("#CFF2FF"), "bit_bubble");

    [Template("Templates/Effects/LavaPuddle")]
    static void LavaPuddle(TemplateNode effect) => Puddle(effect, Color.FromHex("#E8431A"), Color.FromHex("#FFD05A"), "bit_ember");

    /// <summary>
    /// White leaves the sprite in its own colours, because the particle colour is multiplied with
    /// it.
    /// </summary>
    [Template("Templates/Auras/Burn")]
    static void Burn(TemplateNode aura) => AddAura(aura, "bit_ember", Color.White, rises: true, rate: 11);

    [Template("Templates/Auras/Temper")]
    static void Temper(TemplateNode aura)
    {
        // Distinguishes this aura from that of a burning fighter, which has flames as well.
        AddBadge(aura, "../icons/stat_strength", Palette.Coral);
        AddAura(aura, "bit_ember", Color.White, rises: true, rate: 16);
        // EnragePicture scales this node through the light that is drawn on it, so the rays on the
        // child node grow and pulse along.
        var glow = aura.Child("Glow").Place(0, BattleLine.FromPixels(60));
        // Additive light alone would be invisible in front of a bright sky.
        var light = Picture(glow, "glow_coral", 5.4f, SortingLayers.Background);
        // The rays need a node of their own because EnragePicture turns them, and the light must
        // not turn with them.
        var rays = Picture(glow.Child("Rays"), "rays", 1.5f, SortingLayers.Background);
        (light.SortingOrder, rays.SortingOrder, rays.Material) = (30, 31, Material.Additive);
        // Transparent at first, because they are drawn once before EnragePicture's first frame.
        (light.Color, rays.Color) = (Color.White.WithAlpha(0), Palette.Amber.WithAlpha(0));
        // EnragePicture looks for a VellBuffEnrage on its parents. While it finds none alive, its
        // target strength is 0 and both pictures stay transparent. It changes only their alpha, so
        // the colours set above remain.
        glow.Add<EnragePicture>(picture => (picture.light, picture.rays) = (light, rays));
    }

    /// <summary>
    /// The only aura whose particles fall: they start 120 pixels above the aura's origin and move
    /// at 260 to 280 degrees, which is down.
    /// </summary>
    [Template("Templates/Auras/Prickle")]
    static void Prickle(TemplateNode aura) => AddAura(aura, "bit_bloom", Color.White, rises: false, rate: 11);

    /// <summary>
    /// LoadSprite cuts off "../" and loads "kit/icons/stat_health", while a plain name such as
    /// "bit_ember" becomes "kit/fx/bit_ember".
    /// </summary>
    [Template("Templates/Auras/Heal")]
    static void Heal(TemplateNode aura) => AddAura(aura, "../icons/stat_health", Color.White, rises: true, rate: 6);

    [Template("Templates/Auras/Power")]
    static void Power(TemplateNode aura) => AddAura(aura, "../icons/stat_strength", Color.White, rises: true, rate: 6);

    [Template("Templates/Auras/Guard")]
    static void Guard(TemplateNode aura)
    {
        // AddBadge returns the PicturePop that animates the sign, not its renderer, and
        // GuardShield works with that.
        var badge = AddBadge(aura, "../icons/boost_guard", stone);
        aura.Add<GuardShield>(guard => guard.shield = badge);
    }

    [Template("Templates/Auras/Dodge")]
    static void Dodge(TemplateNode aura) => AddBadge(aura, "../icons/boost_wing", gale);

    [Template("Templates/Auras/Charge")]
    static void Charge(TemplateNode aura) => AddAura(aura, "../icons/stat_speed", Color.White, rises: true, rate: 6);

    [Template("Templates/Auras/Drain")]
    static void Drain(TemplateNode aura) => AddBadge(aura, "../icons/slow", Palette.Violet);

    [Template("Templates/Auras/Mirror")]
    static void Mirror(TemplateNode aura) => AddBadge(aura, "../icons/sync", Palette.Amber);

    [Template("Templates/Auras/Hush")]
    static void Hush(TemplateNode aura) => AddBadge(aura, "../icons/silence", Palette.Violet);

    /// <summary>The dust of running and landing fighters.</summary>
    public static ParticleSystem Dust(TemplateNode ground) => ground.Child("Dust").Add<ParticleSystem>(particles =>
    {
        (particles.PlaysOnActivation, particles.SortingOrder) = (false, 3);
        // The system does not play on activation. FighterPicture emits 1 particle every .11
        // seconds of running and 8 on landing. As each lives for .5 seconds at most, the capacity
        // of 40 leaves plenty of room.
        particles.Style = new()
        {
            Sprite = LoadSprite(ground, "puff"),
            Lifetime = (.3f, .5f),
            Speed = (2, 9),
            Direction = (20, 160),
            Size = (BattleLine.FromPixels(40), BattleLine.FromPixels(80)),
            Growth = (.5f, 1.2f),
            Drag = 2,
            StartColor = dust.WithAlpha(.7f),
            EndColor = dust.WithAlpha(0),
            Capacity = 40,
        };
    });

    /// <param name="turn">Degrees by which the star of the impact turns.</param>
    static void Hit(TemplateNode effect, Color color, string type, Action<ParticleStyle> configure, float turn = 16)
    {
        effect.Layer(Layers.Battle);
        effect.Add<EffectLifetime>(lifetime => lifetime.Seconds = 1);
        // The glow and the ring take the colour of the type. The star below gets none, because
        // each type has its own sprite for it.
        var glow = Pop(effect, "Glow", "glow_white", 0, 0, 2.8f, pop => (pop.FadeTime, pop.Opacity) = (.24f, .75f), color, additive: true);
        var ring = Pop(effect, "Ring", "ring", 0, 0, 1.6f,
            pop => (pop.GrowTime, pop.FadeTime, pop.Size, pop.Ease, pop.Opacity) = (.18f, .1f, (.3f, 1.2f), Ease.Out, .6f), color, additive: true);
        // The type is part of the sprite's name: "tide" loads "kit/fx/impact_tide". A new type
        // therefore needs a sprite of that name.
        Pop(effect, "Star", "impact_" + type, 0, 0, 1.5f, pop => (pop.StayTime, pop.FadeTime, pop.Turn) = (.06f, .14f, turn));
        // A rate of 0 with a burst of 15 throws all particles at once instead of letting them
        // stream.
        var burst = AddCrumbs(effect.Child("Burst"), style =>
        {
            (style.Rate, style.Burst, style.Duration, style.Lifetime, style.Speed) = (0, 15, .01f, (.4f, .8f), (14, 34));
            (style.Growth, style.Drag) = ((1.1f, .4f), 1.5f);
            // Has to stay last, so that a type can replace the values above. If it ran first,
            // HitStone's drag of 0 would be overwritten with 1.5.
            configure(style);
        });
        var blow = effect.Child("Blow").Place(0, BattleLine.FromPixels(90));
        var picture = Picture(blow.Child("Picture"), "sparkle", 2.3f, SortingLayers.Effects);
        // Lifts the picture of the blow above the star, which is on the same layer and keeps the
        // default order.
        picture.SortingOrder = 1;
        var strike = blow.Add<BlowPicture>(blowPicture => blowPicture.picture = picture);
        // Passes no main picture here, because the picture of the blow belongs to BlowPicture.
        effect.Add<AbilityPicture>(look => (look.lights, look.crumbs) = ([glow, ring], [burst]));
        effect.Add<HitEffect>(hit => hit.blow = strike);
    }

    static void Shot(TemplateNode effect, Color color, string crumb)
    {
        // A shot has no EffectLifetime, as its flight has no fixed length here. Something else has
        // to end it.
        effect.Layer(Layers.Battle);
        var glow = Picture(effect.Child("Glow"), "glow_white", 1.5f, SortingLayers.Foreground);
        (glow.Color, glow.Material) = (color.WithAlpha(.7f), Material.Additive);
        var trail = AddTrail(effect, 90, .2f, .75f);
        // World space replaces the default of AddCrumbs, so particles stay where they were emitted
        // and form a tail behind the moving shot. At most about 38 * .55 = 21 are alive at a time,
        // well below the capacity of 48.
        var crumbs = AddCrumbs(effect.Child("Crumbs"), style =>
        {
            (style.Sprite, style.Rate, style.Lifetime, style.Speed) = (LoadSprite(effect, crumb), 38, (.3f, .55f), (1, 6));
            (style.Area, style.Growth, style.InWorldSpace) = (new(BattleLine.FromPixels(34)), (1, .3f), true);
        }, SortingLayers.Foreground);
        effect.Add<AbilityPicture>(look => (look.lights, look.crumbs) = ([glow, trail], [crumbs]));
        effect.Add<ShotPicture>(shot => (shot.trail, shot.crumbs, shot.SortingLayer) = (trail, crumbs, SortingLayers.Effects));
    }

    /// <summary>A streak of light behind a moving object.</summary>
    static TrailRenderer AddTrail(TemplateNode effect, float width, float seconds, float opacity) => effect.Add<TrailRenderer>(trail =>
    {
        (trail.Sprite, trail.Material, trail.SortingLayer, trail.SortingOrder) = (LoadSprite(effect, "streak"), Material.Additive, SortingLayers.Default, -1);
        (trail.Width, trail.EndWidth, trail.Lifetime, trail.Color) = (BattleLine.FromPixels(width), 0, seconds, Color.White.WithAlpha(opacity));
    });

    /// <summary>A ring that lies on the ground or around a figure.</summary>
    static SpriteRenderer FloorRing(TemplateNode effect, string name, Action<PicturePop> configure)
    {
        var floor = effect.Child(name);
        // The flattening is on the parent, so PicturePop can animate the child's scale without
        // undoing it. It also applies to positions: the ring's 40 pixels become 12.
        floor.Transform.LocalScale = new(1, .3f, 1);
        return Pop(floor, "Ring", "ring", 0, 40, 1.9f, configure, additive: true);
    }

    /// <summary>A puddle on the ground, drawn behind the fighters. It lasts as long as its effect zone.</summary>
    static void Puddle(TemplateNode effect, Color insideColor, Color edgeColor, string crumb)
    {
        // Has no EffectLifetime, so the puddle stays until its owner removes it.
        effect.Layer(Layers.Battle);
        var floor = effect.Child("Floor");
        floor.Transform.LocalScale = new(1, .26f, 1);
        // The orders -3, -2 and -1 stack the filling, the rim and the bubbles or sparks from back
        // to front, all behind order 0.
        var inside = Picture(floor.Child("Inside"), "bit_dot", 9, SortingLayers.Default);
        var edge = Picture(floor.Child("Edge"), "ring", 2.2f, SortingLayers.Default);
        (inside.Color, inside.SortingOrder, edge.Color, edge.SortingOrder) = (insideColor, -3, edgeColor, -2);
        // Hangs on the effect and not on the flattened floor, or the particles would be squashed
        // to .26 of their height as well.
        var rising = AddCrumbs(effect.Child("Rising"), style =>
        {
            (style.Sprite, style.Rate, style.Lifetime, style.Speed, style.Direction) = (LoadSprite(effect, crumb), 5, (.6f, 1.1f), (3, 8), (80, 100));
            (style.Size, style.Area, style.Growth) = ((BattleLine.FromPixels(16), BattleLine.FromPixels(34)), new(BattleLine.FromPixels(110), BattleLine.FromPixels(10)), (1, .4f));
        }, SortingLayers.Default);
        rising.SortingOrder = -1;
    }

    /// <summary>The particles that an ability scatters.</summary>
    static ParticleSystem AddCrumbs(TemplateNode node, Action<ParticleStyle> configure, int layer = SortingLayers.Effects) => node.Add<ParticleSystem>(particles =>
    {
        particles.SortingLayer = layer;
        // Not in world space, because effects are moved to their place only after they were activated.
        particles.Style = new()
        {
            Size = (BattleLine.FromPixels(44), BattleLine.FromPixels(88)),
            Turn = (0, 360),
            Spin = (-300, 300),
            EndColor = Color.White.WithAlpha(0),
            FadeFrom = .6f,
            InWorldSpace = false,
            Capacity = 48,
        };
        // Runs on the finished style, so a caller overrides just what it names. No sprite is set
        // before this, so a caller either sets one or passes the system to AbilityPicture.
        configure(particles.Style);
    });

    /// <summary>The light in which a figure transforms.</summary>
    static void Swap(TemplateNode effect, Color color)
    {
        effect.Layer(Layers.Battle);
        // Outlasts the rays, which take .12 + .2 + .45 = .77 seconds, and the particles with .71.
        effect.Add<EffectLifetime>(lifetime => lifetime.Seconds = 1.2f);
        Pop(effect, "Rays", "rays", 0, 220, 1, pop => (pop.GrowTime, pop.StayTime, pop.FadeTime, pop.Turn, pop.Opacity) = (.12f, .2f, .45f, 30, .8f), color);
        Pop(effect, "Glow", "glow_white", 0, 220, 4.6f, pop => (pop.GrowTime, pop.StayTime, pop.FadeTime) = (.1f, .1f, .4f), color, additive: true);
        // The sparkles burst from the middle of the light, 220 pixels up, while the puffs below
        // come from the ground.
        Burst(effect.Child("Sparks").Place(0, BattleLine.FromPixels(220)), "sparkle", 26);
        Burst(effect, "puff", 8);
    }

    /// <summary>Adds particles that rise or fall around a fighter with a buff.</summary>
    /// <param name="rate">Particles per second.</param>
    static void AddAura(TemplateNode aura, string sprite, Color color, bool rises, float rate)
    {
        aura.Layer(Layers.Battle);
        aura.Add<BuffPicture>();
        // Rising particles start 80 pixels below the aura's origin and falling ones 120 above it,
        // so both pass over the body.
        aura.Child("Particles").Place(0, rises ? -BattleLine.FromPixels(80) : BattleLine.FromPixels(120)).Add<ParticleSystem>(particles =>
        {
            particles.SortingLayer = SortingLayers.Foreground;
            // Particles live for up to 1.2 seconds and 30 fit in, so a rate of up to 25 per second
            // is not cut short. The highest in use is 16, which needs about 19.
            particles.Style = new()
            {
                Sprite = LoadSprite(aura, sprite),
                Rate = rate,
                Lifetime = (.8f, 1.2f),
                Speed = (4, 8),
                Direction = rises ? (80, 100) : (260, 280),
                Size = (BattleLine.FromPixels(44), BattleLine.FromPixels(76)),
                Growth = (.6f, 1),
                Area = new(BattleLine.FromPixels(130), BattleLine.FromPixels(70)),
                StartColor = color,
                EndColor = color.WithAlpha(0),
                FadeFrom = .6f,
                InWorldSpace = false,
                Capacity = 30,
            };
        });
    }

    /// <summary>A sign above the fighter's head, surrounded by sparkles.</summary>
    static PicturePop AddBadge(TemplateNode aura, string sprite, Color color)
    {
        // The colour tints only the sparkles. The sign itself is drawn in the colours of its
        // sprite.
        AddAura(aura, "sparkle", color, rises: true, rate: 6);
        var sign = aura.Child("Sign").Place(0, BattleLine.FromPixels(300));
        Picture(sign, sprite, .9f, SortingLayers.Effects);
        return sign.Add<PicturePop>(pop => (pop.GrowTime, pop.StayTime, pop.Size) = (.2f, UntilEnd, (.3f, 1)));
    }

    /// <summary>
    /// The count is the capacity too, so all particles fit. They appear within .01 seconds and live
    /// for up to .7, so an effect with a burst needs a lifetime above .71 seconds.
    /// </summary>
    static void Burst(TemplateNode effect, string sprite, int count) => effect.Child("Burst").Add<ParticleSystem>(particles =>
    {
        particles.SortingLayer = SortingLayers.Effects;
        particles.Style = new()
        {
            Sprite = LoadSprite(effect, sprite),
            Rate = 0,
            Burst = count,
            Duration = .01f,
            Lifetime = (.35f, .7f),
            Speed = (12, 30),
            Size = (BattleLine.FromPixels(30), BattleLine.FromPixels(64)),
            Growth = (1, .3f),
            Turn = (0, 360),
            Spin = (-400, 400),
            Gravity = new(0, -50),
            Drag = 1.5f,
            EndColor = Color.White.WithAlpha(0),
            FadeFrom = .6f,
            // The effect is moved to its place only after it was activated.
            InWorldSpace = false,
            Capacity = count,
        };
    });

    /// <summary>Adds a picture that pops up. Its position is in pixels of the art kit.</summary>
    static SpriteRenderer Pop(
        TemplateNode effect, string name, string sprite, float x, float y, float scale, Action<PicturePop> configure, Color? color = null, bool additive = false)
    {
        var node = effect.Child(name).Place(BattleLine.FromPixels(x), BattleLine.FromPixels(y));
        // Additive pictures go to the Foreground layer, all others to the Effects layer, so the
        // flag chooses both the material and the place in the drawing order.
        var picture = Picture(node, sprite, scale, additive ? SortingLayers.Foreground : SortingLayers.Effects);
        picture.Color = color ?? Color.White;
        if (additive) picture.Material = Material.Additive;
        // The type of the callback tells Add to create a PicturePop. The renderer is returned
        // instead of it, because callers pass that on or read its object.
        node.Add(configure);
        return picture;
    }

    /// <summary>
    /// Sizes the sprite by its pixels per unit and not by the transform: a scale of 2 halves the
    /// pixels per unit and doubles the size. The transform's scale stays free for animations, as
    /// EnragePicture overwrites it each frame.
    /// </summary>
    static SpriteRenderer Picture(TemplateNode node, string sprite, float scale, int layer) => node.Add<SpriteRenderer>(picture =>
        (picture.Sprite, picture.PixelsPerUnit, picture.SortingLayer) = (LoadSprite(node, sprite), BattleLine.PixelsPerUnit / scale, layer));

    /// <summary>Loads a sprite by its path, which is relative to the folder of effects: "ring", or "../icons/slow" from another folder of the kit.</summary>
    static Sprite LoadSprite(TemplateNode node, string name) =>
        node.Resources.Load<Sprite>(name.StartsWith("../", StringComparison.Ordinal) ? "kit/" + name[3..] : "kit/fx/" + name);
}
