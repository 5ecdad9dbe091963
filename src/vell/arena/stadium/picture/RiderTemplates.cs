/*
 * Builds the object tree that draws an alien on its disc, and the sparks of a charged alien.
 * BuildRider creates the nodes with the help of AddPicture and AddClash, and stores references to
 * them in a SaucerRider. SaucerRider.Factory copies the result under a model, after which
 * Initialize exchanges the disc and trail sprites for those of the alien's type.
 */
using Kestra.Vantrel.ArtFader;
using Vell.Game.Battle;
using Vell.Game.Menu;

namespace Vell.Arena;

static class RiderTemplates
{
    /// <summary>
    /// Shared by the attribute of BuildRider and by SaucerRider.Factory, so that both name the same
    /// template.
    /// </summary>
    public const string Rider = "Prefabs/Arena/SaucerRider";

    /// <summary>Heights above the lowest point of the disc: the middle of its drawing, and where the alien stands.</summary>
    static readonly float discMiddle = BattleLine.FromPixels(70), stand = BattleLine.FromPixels(96);

    [Template(Rider)]
    static void BuildRider(TemplateNode rider)
    {
        rider.Layer(Layers.Battle);
        // Almost twice as wide as it is drawn.
        var shadow = AddPicture(rider, "Shadow", "kit/fx/shadow", BattleLine.PixelsPerUnit / 1.95f);
        shadow.SortingOrder = -2;
        // SaucerRider squashes this node and turns the trail inside it. If one node did both, the
        // flattened ellipse itself would turn with the alien.
        var trailCentre = rider.Child("Way");
        var trail = AddPicture(trailCentre, "Trail", "kit/stadium/trail_gale");
        trail.SortingOrder = -3;

        // Holds what hovers and tilts with the alien. The shadow and the trail stay outside, so
        // they remain on the ground.
        var body = rider.Child("Body");
        var disc = body.Child("Disc").Place(0, discMiddle);
        var (under, phase, well) = (Part("under"), Part("phase_1"), Part("well"));
        var (spin, shine) = (Part("spin"), Part("shine"));
        // Lets the disc of a tired alien shine less.
        disc.Add<ObjectContext>();
        disc.Add<ArtFaderHierarchyInstaller>();
        // The under, phase and well layers get no such component, so the fading is set up just for
        // spin and shine.
        spin.Object.Add<ArtFaderRenderer>();
        shine.Object.Add<ArtFaderRenderer>();
        var brightness = disc.Add<ArtFaderColorLens>();
        var figure = body.Child("Figure").Place(0, stand).Add<SkeletonAnimation>(figure => figure.PixelsPerUnit = BattleLine.PixelsPerUnit);
        // Scaled down so that effects below it can be measured in pixels, as Charged does. Its
        // height is 96 + 120 = 216 pixels above the lowest point of the disc.
        var effects = body.Child("Effects").Place(0, stand + BattleLine.FromPixels(120), scale: 1 / BattleLine.PixelsPerUnit);
        var clash = AddClash(rider.Child("Clash"));
        var sounds = rider.Add<TorkSounds>(sounds => sounds.groundSound = rider.Resources.Load<AudioClip>("audio/effects/disc_loop"));
        // A field that is left out here stays null, and SaucerRider uses them without a check.
        rider.Add<SaucerRider>(saucerRider =>
        {
            (saucerRider.shadow, saucerRider.trailCentre, saucerRider.body, saucerRider.trail) = (shadow.Transform, trailCentre.Transform, body.Transform, trail);
            (saucerRider.under, saucerRider.phase, saucerRider.well, saucerRider.spin, saucerRider.shine) = (under, phase, well, spin, shine);
            (saucerRider.figure, saucerRider.clash, saucerRider.sounds, saucerRider.effects, saucerRider.brightness) = (figure, clash, sounds, effects.Transform, brightness);
        });

        SpriteRenderer Part(string name) => AddPicture(disc, name, "kit/stadium/disc_gale/" + name);
    }

    /// <summary>Sparks that rise from an alien until the effect is released.</summary>
    [Template("Prefabs/Effects/Charged")]
    static void Charged(TemplateNode node)
    {
        node.Add<ParticleEffect>(effect => effect.EffectType = ParticleEffectType.PersistUntilReleased);
        node.Child("Sparks").Add<ParticleSystem>(sparks =>
        {
            sparks.Material = Material.Additive;
            // With 16 sparks a second that live up to 1.1 seconds, about 18 exist at once, which
            // fits the capacity of 40.
            sparks.Style = new()
            {
                Sprite = node.Resources.Load<Sprite>("kit/fx/sparkle"),
                Rate = 16,
                Lifetime = (.6f, 1.1f),
                Speed = (90, 220),
                Direction = (70, 110),
                Size = (26, 60),
                Area = new(150, 120),
                Spin = (-120, 120),
                StartColor = Palette.LightAmber,
                EndColor = Palette.Amber.WithAlpha(0),
                InWorldSpace = false,
                Capacity = 40,
            };
        });
    }

    /// <summary>
    /// More pixels per unit make a drawing smaller. 0 selects the usual value of BattleLine.
    /// </summary>
    static SpriteRenderer AddPicture(TemplateNode node, string name, string sprite, float pixelsPerUnit = 0) => node.Child(name).Add<SpriteRenderer>(picture =>
        (picture.Sprite, picture.PixelsPerUnit) = (node.Resources.Load<Sprite>(sprite), pixelsPerUnit > 0 ? pixelsPerUnit : BattleLine.PixelsPerUnit));

    static ClashPicture AddClash(TemplateNode node)
    {
        // The drawing is 640 wide, and the star is shown with a width of 330.
        var star = AddPicture(node, "Star", "kit/stadium/clash", BattleLine.PixelsPerUnit * 640 / 330);
        star.Color = Color.White.WithAlpha(0);
        var sparksNode = node.Child("Sparks");
        sparksNode.Transform.LocalScale = new(1 / BattleLine.PixelsPerUnit);
        var sparks = sparksNode.Add<ParticleSystem>(sparks =>
        {
            sparks.PlaysOnActivation = false;
            // ClashPicture.Show emits 14 sparks that live up to .7 seconds. Two clashes within
            // that time need 28 of the 40 places, a third would need 42.
            sparks.Style = new()
            {
                Sprite = node.Resources.Load<Sprite>("kit/stadium/spark_star"),
                Lifetime = (.35f, .7f),
                Speed = (350, 800),
                Gravity = new(0, -900),
                Size = (30, 64),
                Growth = (1, .3f),
                Spin = (-300, 300),
                Drag = .5f,
                EndColor = Color.White.WithAlpha(0),
                FadeFrom = .6f,
                Capacity = 40,
            };
        });
        return node.Add<ClashPicture>(clash => (clash.star, clash.sparks) = (star, sparks));
    }
}
