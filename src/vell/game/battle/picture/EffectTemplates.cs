namespace Vell.Game.Battle;

/// <summary>What is seen of shots, hits, changes and buffs. Each type of alien has its colour and its own crumbs.</summary>
static class EffectTemplates
{
    static readonly Color tide = Color.FromHex("#4FB4FF"), ember = Color.FromHex("#FF8A2B"), stone = Color.FromHex("#E0B98A"),
        gale = Color.FromHex("#BFE9FF"), bloom = Color.FromHex("#8BE05A");
    static readonly Color amber = Color.FromHex("#FFB02E"), coral = Color.FromHex("#FF4F6D"),
        violet = Color.FromHex("#A45CFF"), dust = Color.FromHex("#E8D9F2");

    [Template("Templates/Effects/HitTide")]
    static void HitTide(TemplateNode effect) => Hit(effect, tide, "bit_tide");

    [Template("Templates/Effects/HitEmber")]
    static void HitEmber(TemplateNode effect) => Hit(effect, ember, "bit_ember");

    [Template("Templates/Effects/HitStone")]
    static void HitStone(TemplateNode effect) => Hit(effect, stone, "bit_stone");

    [Template("Templates/Effects/HitGale")]
    static void HitGale(TemplateNode effect) => Hit(effect, gale, "bit_gale");

    [Template("Templates/Effects/HitBloom")]
    static void HitBloom(TemplateNode effect) => Hit(effect, bloom, "bit_bloom");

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

    [Template("Templates/Effects/SwapVell")]
    static void SwapVell(TemplateNode effect) => Swap(effect, amber);

    [Template("Templates/Effects/SwapDrosk")]
    static void SwapDrosk(TemplateNode effect) => Swap(effect, coral);

    /// <summary>The picture of an ability over who uses it.</summary>
    [Template("Templates/Effects/Announcement")]
    static void Announcement(TemplateNode effect)
    {
        effect.Layer(Layers.Battle);
        effect.Add<EffectLifetime>(life => life.Seconds = 1);
        Pop(effect, "Glow", "glow_white", 0, 470, 2.6f, pop => (pop.StayTime, pop.FadeTime, pop.Opacity) = (.4f, .25f, .5f), amber, additive: true);
        var picture = Pop(effect, "Picture", "sparkle", 0, 470, 1.45f,
            pop => (pop.GrowTime, pop.StayTime, pop.FadeTime, pop.Size, pop.Drift) = (.16f, .42f, .2f, (.3f, 1), new(0, BattleLine.Units(26))));
        effect.Add<AbilityPicture>(place => place.picture = picture);
    }

    /// <summary>Of the blow that decides a battle. Time stands nearly still meanwhile, so it is short.</summary>
    [Template("Templates/Effects/LastBlow")]
    static void LastBlow(TemplateNode effect)
    {
        effect.Layer(Layers.Battle);
        effect.Add<EffectLifetime>(life => life.Seconds = 1);
        Pop(effect, "Rays", "rays", 0, 0, 1.3f, pop => (pop.GrowTime, pop.StayTime, pop.FadeTime, pop.Turn, pop.Opacity) = (.03f, .16f, .3f, 25, .9f), additive: true);
        Pop(effect, "Glow", "glow_white", 0, 0, 5, pop => (pop.GrowTime, pop.StayTime, pop.FadeTime, pop.Opacity) = (.02f, .03f, .2f, .8f), additive: true);
        Pop(effect, "Star", "impact", 0, 0, 1.6f, pop => (pop.GrowTime, pop.StayTime, pop.FadeTime, pop.Turn) = (.03f, .08f, .12f, 10));
        Burst(effect, "sparkle", 30);
    }

    [Template("Templates/Effects/Brambles")]
    static void Brambles(TemplateNode effect)
    {
        effect.Layer(Layers.Battle);
        var vines = effect.Child("Vines").Place(0, BattleLine.Units(50));
        Picture(vines, "brambles", 1, SortingLayers.Default).SortingOrder = 2;
        vines.Add<PicturePop>(pop => (pop.GrowTime, pop.StayTime, pop.FadeTime, pop.Size) = (.3f, 5.4f, .3f, (.2f, 1)));
        effect.Add<AudioSource>(rustle =>
        {
            (rustle.Clip, rustle.Loop, rustle.PlayOnEnable, rustle.Volume) = (effect.Resources.Load<AudioClip>("audio/effects/zone_loop"), true, true, .2f);
            rustle.Group = effect.Resources.Load<AudioMixer>(AudioPlayer.audioMixerLocation).FindGroup(AudioPlayer.soundEffectGameplayMixerGroupName);
        });
    }

    [Template("Templates/Auras/Burn")]
    static void Burn(TemplateNode aura) => Aura(aura, "bit_ember", Color.White, rises: true, 11);

    [Template("Templates/Auras/Prickle")]
    static void Prickle(TemplateNode aura) => Aura(aura, "bit_bloom", Color.White, rises: false, 11);

    [Template("Templates/Auras/Heal")]
    static void Heal(TemplateNode aura) => Aura(aura, "../icons/stat_health", Color.White, rises: true, 6);

    [Template("Templates/Auras/Power")]
    static void Power(TemplateNode aura) => Aura(aura, "../icons/stat_strength", Color.White, rises: true, 6);

    [Template("Templates/Auras/Guard")]
    static void Guard(TemplateNode aura) => Badge(aura, "../icons/boost_guard", stone);

    [Template("Templates/Auras/Dodge")]
    static void Dodge(TemplateNode aura) => Badge(aura, "../icons/boost_wing", gale);

    [Template("Templates/Auras/Charge")]
    static void Charge(TemplateNode aura) => Aura(aura, "../icons/stat_speed", Color.White, rises: true, 6);

    [Template("Templates/Auras/Drain")]
    static void Drain(TemplateNode aura) => Badge(aura, "../icons/slow", violet);

    [Template("Templates/Auras/Mirror")]
    static void Mirror(TemplateNode aura) => Badge(aura, "../icons/sync", amber);

    [Template("Templates/Auras/Hush")]
    static void Hush(TemplateNode aura) => Badge(aura, "../icons/silence", violet);

    /// <summary>Raised by running feet and by what lands.</summary>
    public static ParticleSystem Dust(TemplateNode ground) => ground.Child("Dust").Add<ParticleSystem>(cloud =>
    {
        (cloud.PlaysOnActivation, cloud.SortingOrder) = (false, 3);
        cloud.Style = new()
        {
            Sprite = Art(ground, "puff"),
            Lifetime = (.3f, .5f),
            Speed = (2, 9),
            Direction = (20, 160),
            Size = (BattleLine.Units(40), BattleLine.Units(80)),
            Growth = (.5f, 1.2f),
            Drag = 2,
            StartColor = dust.WithAlpha(.7f),
            EndColor = dust.WithAlpha(0),
            Capacity = 40,
        };
    });

    static void Hit(TemplateNode effect, Color color, string crumb)
    {
        effect.Layer(Layers.Battle);
        effect.Add<EffectLifetime>(life => life.Seconds = .9f);
        Pop(effect, "Glow", "glow_white", 0, 0, 2.4f, pop => (pop.FadeTime, pop.Opacity) = (.22f, .6f), color, additive: true);
        Pop(effect, "Star", "impact", 0, 0, .95f, pop => pop.Turn = 14);
        Burst(effect, crumb, 11);
        var blow = effect.Child("Blow");
        var picture = Pop(blow, "Picture", "sparkle", 0, 100, 1.9f, pop =>
            (pop.GrowTime, pop.StayTime, pop.FadeTime, pop.Size, pop.Turn) = (.1f, .3f, .18f, (1.8f, 1), -12));
        picture.SortingOrder = 1;
        effect.Add<HitEffect>(hit => hit.blow = blow.Add<AbilityPicture>(place => place.picture = picture));
    }

    static void Shot(TemplateNode effect, Color color, string crumb)
    {
        effect.Layer(Layers.Battle);
        var glow = Picture(effect.Child("Glow"), "glow_white", 1.3f, SortingLayers.Foreground);
        (glow.Color, glow.Material) = (color.WithAlpha(.6f), Material.Additive);
        effect.Child("Trail").Add<ParticleSystem>(trail =>
        {
            trail.SortingLayer = SortingLayers.Foreground;
            trail.Style = new()
            {
                Sprite = Art(effect, crumb),
                Rate = 34,
                Lifetime = (.25f, .45f),
                Speed = (1, 5),
                Size = (BattleLine.Units(26), BattleLine.Units(54)),
                Turn = (0, 360),
                Spin = (-240, 240),
                Area = new(BattleLine.Units(18)),
                EndColor = Color.White.WithAlpha(0),
                FadeFrom = .5f,
                Capacity = 40,
            };
        });
        var picture = Picture(effect.Child("Picture"), crumb, 2.2f, SortingLayers.Effects);
        effect.Add<ShotPicture>(shot => shot.picture = picture);
    }

    /// <summary>The light in which one shape becomes another.</summary>
    static void Swap(TemplateNode effect, Color color)
    {
        effect.Layer(Layers.Battle);
        effect.Add<EffectLifetime>(life => life.Seconds = 1.2f);
        Pop(effect, "Rays", "rays", 0, 220, 1, pop => (pop.GrowTime, pop.StayTime, pop.FadeTime, pop.Turn, pop.Opacity) = (.12f, .2f, .45f, 30, .8f), color);
        Pop(effect, "Glow", "glow_white", 0, 220, 4.6f, pop => (pop.GrowTime, pop.StayTime, pop.FadeTime) = (.1f, .1f, .4f), color, additive: true);
        Burst(effect.Child("Sparks").Place(0, BattleLine.Units(220)), "sparkle", 26);
        Burst(effect, "puff", 8);
    }

    static void Aura(TemplateNode aura, string sprite, Color color, bool rises, float rate)
    {
        aura.Layer(Layers.Battle);
        aura.Add<BuffPicture>();
        aura.Child("Particles").Place(0, rises ? -BattleLine.Units(80) : BattleLine.Units(120)).Add<ParticleSystem>(cloud =>
        {
            cloud.SortingLayer = SortingLayers.Foreground;
            cloud.Style = new()
            {
                Sprite = Art(aura, sprite),
                Rate = rate,
                Lifetime = (.8f, 1.2f),
                Speed = (4, 8),
                Direction = rises ? (80, 100) : (260, 280),
                Size = (BattleLine.Units(44), BattleLine.Units(76)),
                Growth = (.6f, 1),
                Area = new(BattleLine.Units(130), BattleLine.Units(70)),
                StartColor = color,
                EndColor = color.WithAlpha(0),
                FadeFrom = .6f,
                InWorldSpace = false,
                Capacity = 30,
            };
        });
    }

    /// <summary>A sign over the head for what has no stream of its own.</summary>
    static void Badge(TemplateNode aura, string sprite, Color color)
    {
        Aura(aura, "sparkle", color, rises: true, 6);
        var sign = aura.Child("Sign").Place(0, BattleLine.Units(300));
        Picture(sign, sprite, .9f, SortingLayers.Effects);
        sign.Add<PicturePop>(pop => (pop.GrowTime, pop.StayTime, pop.Size) = (.2f, 60, (.3f, 1)));
    }

    static void Burst(TemplateNode effect, string sprite, int count) => effect.Child("Burst").Add<ParticleSystem>(cloud =>
    {
        cloud.SortingLayer = SortingLayers.Effects;
        cloud.Style = new()
        {
            Sprite = Art(effect, sprite),
            Rate = 0,
            Burst = count,
            Duration = .01f,
            Lifetime = (.35f, .7f),
            Speed = (12, 30),
            Size = (BattleLine.Units(30), BattleLine.Units(64)),
            Growth = (1, .3f),
            Turn = (0, 360),
            Spin = (-400, 400),
            Gravity = new(0, -50),
            Drag = 1.5f,
            EndColor = Color.White.WithAlpha(0),
            FadeFrom = .6f,
            // The effect gets its place after it was made.
            InWorldSpace = false,
            Capacity = count,
        };
    });

    /// <summary>At a place in pixels of the art kit.</summary>
    static SpriteRenderer Pop(
        TemplateNode effect, string name, string sprite, float x, float y, float scale, Action<PicturePop> how, Color? color = null, bool additive = false)
    {
        var node = effect.Child(name).Place(BattleLine.Units(x), BattleLine.Units(y));
        var picture = Picture(node, sprite, scale, additive ? SortingLayers.Foreground : SortingLayers.Effects);
        picture.Color = color ?? Color.White;
        if (additive) picture.Material = Material.Additive;
        node.Add(how);
        return picture;
    }

    static SpriteRenderer Picture(TemplateNode node, string sprite, float scale, int layer) => node.Add<SpriteRenderer>(picture =>
        (picture.Sprite, picture.PixelsPerUnit, picture.SortingLayer) = (Art(node, sprite), BattleLine.PixelsPerUnit / scale, layer));

    static Sprite Art(TemplateNode node, string name) =>
        node.Resources.Load<Sprite>(name.StartsWith("../", StringComparison.Ordinal) ? "kit/" + name[3..] : "kit/fx/" + name);
}
