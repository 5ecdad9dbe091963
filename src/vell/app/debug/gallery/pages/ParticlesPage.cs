/*
 * Shows six particle styles in a grid of cells and, below, a comet that draws a trail. Each style
 * has a method that returns its settings; Build gives them to an emitter per cell and lets a tap
 * emit an extra burst. CometFlight moves the comet every frame, along a curve or towards the
 * finger, and passes the width on to the trail. The two sliders change the trail's lifetime and
 * the flight's width.
 */
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Particle styles that emit when tapped, and a comet with a trail that follows the finger.</summary>
sealed class ParticlesPage : GalleryPage
{
    /// <summary>How many particles a click emits at least.</summary>
    const int ClickBurst = 12;

    public override string Name => "Particles";

    public override void Build(TemplateNode page)
    {
        // The height is that of the emitter above the centre of its cell.
        (string Name, float Height, ParticleStyle Style)[] styles =
        [
            ("Fountain", -110, Stars(page)), ("Healing", -60, Healing(page)), ("Sparks", 0, Sparks(page)),
            ("Embers", -120, Embers(page)), ("Snow", 60, Snow(page)), ("Smoke", -110, Smoke(page)),
        ];
        // Three columns: i = 5 gives x 746, y 622.
        for (int i = 0; i < styles.Length; i++)
        {
            var cell = page.Child("Cell").StretchingArea(42 + i % 3 * 352, 210 + i / 3 * 412, 337, 392);
            cell.Well();
            var button = cell.Add<Button>(button => button.Moves = false);
            var window = cell.Child("Window").Fill(14, 14, 14, 80);
            // Keeps the particles inside the window, clear of the cell's frame and of the name
            // below.
            window.Add<RectMask>();
            var cloud = window.Child("Cloud").Rect(Anchor.Center, 0, styles[i].Height).Add<UIParticles>(cloud => cloud.Style = styles[i].Style);
            cell.Child("Name").Strip(Anchor.Bottom, 60, 18).Text(styles[i].Name, TextStyles.Label);
            // The style's own burst counts if it is larger: Stars has 6 and emits 12, Sparks emits
            // its 20. The cloud is declared inside the loop, so each handler keeps its own.
            button.OnClick += () => cloud.Emit(Math.Max(ClickBurst, cloud.Style.Burst));
        }

        var sky = page.Child("Sky").StretchingArea(42, 1050, 1041, 860).Well();
        var comet = sky.Child("Comet").Rect(Anchor.Center, 0, 0, 90, 90);
        comet.Picture("kit/fx/glow_amber").Material = Material.Additive;
        comet.Child("Core").Fill(20, 20, 20, 20).Picture("kit/fx/glow_white").Material = Material.Additive;
        var trail = comet.Add<TrailRenderer>(trail =>
            (trail.Sprite, trail.Material, trail.SortingOrder, trail.Color) = (CreateTrailSprite(page), Material.Additive, 1, Palette.Amber));
        // Sits on the sky, not on the comet, so that a touch anywhere in the area leads the comet
        // and points are measured in the sky's coordinates.
        var flight = sky.Add<CometFlight>(flight => (flight.Comet, flight.Trail) = (comet.UIRect, trail));
        page.Child("Panel").At(42, 1925, 1041, 260).Panel();
        sky.Child("Hint").Strip(Anchor.Top, 60, -16).Text("Drag to move the comet", TextStyles.Label);
        page.Child("Name").At(92, 1955, 300, 90).Text("Length", TextStyles.Label, TextAlign.Left);
        page.Child("Length").At(300, 1955, 743, 90).Slider(value: .6f, max: 1.5f).OnChanged += seconds => trail.Lifetime = seconds;
        page.Child("Name").At(92, 2065, 300, 90).Text("Width", TextStyles.Label, TextAlign.Left);
        // The slider starts at 50, the same as CometFlight.Width. Change both together, or the
        // knob shows a width that isn't in use.
        page.Child("Width").At(300, 2065, 743, 90).Slider(value: 50, max: 120).OnChanged += width => flight.Width = width;
    }

    public override void Interact(SceneObject page)
    {
        // Calls the emitters directly, so Sparks gets 12 particles here and not the 20 of a tap.
        foreach (var cloud in page.GetAllInChildren<UIParticles>()) cloud.Emit(ClickBurst);
    }

    /// <summary>A sprite for the trail: the middle column of a glow is soft at both edges and even along the trail.</summary>
    static Sprite CreateTrailSprite(TemplateNode page)
    {
        // Takes a strip one pixel wide from the middle of the source: one that starts at X 10 and
        // is 64 wide gives column 42. The nominal size and pivot stay those of the glow.
        var glow = page.Sprite("kit/fx/glow_white");
        return new("Band", glow.Texture, glow.Source with { X = glow.Source.X + glow.Source.Width / 2, Width = 1 }, glow.Size, glow.Pivot);
    }

    /// <summary>
    /// Shot upwards and pulled back by gravity: at 620 a star rises for about .48 seconds and some
    /// 148 units, so it is falling again well before its life of at least .9 seconds ends.
    /// </summary>
    static ParticleStyle Stars(TemplateNode page) => new()
    {
        Sprite = page.Sprite("kit/icons/star_full"),
        Rate = 12,
        Burst = 6,
        Lifetime = (.9f, 1.2f),
        Speed = (420, 620),
        Direction = (70, 110),
        Gravity = new(0, -1300),
        Size = (36, 60),
        Growth = (1, .8f),
        Spin = (-260, 260),
        FadeFrom = .8f,
        InWorldSpace = false,
    };

    /// <summary>
    /// The end colour has an alpha of 00, so a plus turns transparent while it grows from half to
    /// full size.
    /// </summary>
    static ParticleStyle Healing(TemplateNode page) => new()
    {
        Sprite = page.Sprite("kit/icons/plus"),
        Rate = 9,
        Lifetime = (1, 1.6f),
        Speed = (90, 170),
        Direction = 90,
        Area = new(110, 90),
        Size = (26, 56),
        Growth = (.5f, 1),
        StartColor = Palette.LightTeal,
        EndColor = Color.FromHex("#20D3B800"),
        FadeFrom = .4f,
        InWorldSpace = false,
    };

    /// <summary>
    /// Sets no direction, unlike the other styles. The drag brakes the fast start, so sparks burst
    /// out and then linger.
    /// </summary>
    static ParticleStyle Sparks(TemplateNode page) => new()
    {
        Sprite = page.Sprite("kit/fx/sparkle"),
        Material = Material.Additive,
        Rate = 25,
        Burst = 20,
        Lifetime = (.3f, .8f),
        Speed = (100, 500),
        Drag = 3,
        Size = (30, 80),
        Spin = (-200, 200),
        EndColor = Color.FromHex("#FF63B800"),
        InWorldSpace = false,
    };

    static ParticleStyle Embers(TemplateNode page) => new()
    {
        Sprite = page.Sprite("kit/fx/glow_coral"),
        Material = Material.Additive,
        Rate = 40,
        Lifetime = (.6f, 1.3f),
        Speed = (80, 260),
        Direction = (75, 105),
        Area = new(50, 10),
        Size = (40, 110),
        StartColor = Palette.LightAmber,
        EndColor = Color.FromHex("#FF5A4A00"),
        InWorldSpace = false,
    };

    /// <summary>
    /// Directions are angles with 90 pointing up, so 255 to 285 is a fall that strays up to 15
    /// degrees to either side.
    /// </summary>
    static ParticleStyle Snow(TemplateNode page) => new()
    {
        Sprite = page.Sprite("kit/fx/glow_white"),
        Rate = 22,
        Lifetime = (2, 3),
        Speed = (70, 150),
        Direction = (255, 285),
        Area = new(170, 150),
        Size = (14, 34),
        Growth = (1, 1),
        FadeFrom = .7f,
        InWorldSpace = false,
    };

    /// <summary>
    /// Sets no additive material, unlike Embers, so overlapping puffs don't add up to a bright
    /// spot. A puff of size 100 grows from 40 to 130.
    /// </summary>
    static ParticleStyle Smoke(TemplateNode page) => new()
    {
        Sprite = page.Sprite("kit/fx/glow_white"),
        Rate = 14,
        Lifetime = (1, 1.7f),
        Speed = (60, 140),
        Direction = (60, 120),
        Area = new(30, 10),
        Size = (90, 150),
        Growth = (.4f, 1.3f),
        StartColor = Palette.Lilac.WithAlpha(.7f),
        EndColor = Color.FromHex("#3B2C9300"),
        InWorldSpace = false,
    };

    /// <summary>Moves the comet along a curve until a finger leads it.</summary>
    sealed class CometFlight : Component, IDragHandler, IPointerDownHandler, IPointerUpHandler
    {
        bool isDragged;
        /// <summary>
        /// In the sky's local coordinates. The comet approaches it gradually and is never set to it
        /// directly.
        /// </summary>
        Vector2 targetPosition;

        public UIRect Comet = null!;
        public TrailRenderer Trail = null!;
        /// <summary>
        /// In canvas units. Frame overwrites the trail's own width every time, so a change has to
        /// be made here.
        /// </summary>
        public float Width = 50;

        public void PointerDown(PointerEvent pointer)
        {
            isDragged = true;
            Dragged(pointer);
        }

        /// <summary>
        /// Keeps the last target when the pointer can't be converted to a local point.
        /// </summary>
        public void Dragged(PointerEvent pointer) => targetPosition = ((UIRect)Transform).LocalPoint(pointer) ?? targetPosition;
        /// <summary>
        /// The curve depends on time alone, so the comet glides to where the curve is by now, not
        /// to where it left it.
        /// </summary>
        public void PointerUp(PointerEvent pointer) => isDragged = false;

        protected override void Frame()
        {
            float time = World.Time.UnscaledNow;
            // The reach of 400 by 310 keeps the comet, 45 in radius, inside the sky's half size of
            // 520 by 430.
            if (!isDragged) targetPosition = new(400 * MathF.Sin(time * 1.7f), 310 * MathF.Sin(time * 2.6f));
            // The exponential makes the chase independent of the frame rate: at 60 frames a second
            // it covers about 18% of the remaining way per frame, at 30 about 33%, which equals
            // two of the smaller steps.
            Comet.AnchoredPosition = Vector2.Lerp(Comet.AnchoredPosition, targetPosition, 1 - MathF.Exp(-12 * World.Time.UnscaledDelta));
            // The trail's width is in world units and isn't scaled with the canvas.
            Trail.Width = Width * Transform.LossyScale.X;
            Trail.MinDistance = 6 * Transform.LossyScale.X;
        }
    }
}
