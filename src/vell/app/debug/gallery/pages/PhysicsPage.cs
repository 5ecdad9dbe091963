/*
 * Runs a small physics scene inside a picture on the page, in 2D for crumbs, planet, gear and
 * teacup and in 3D for the moon and its lamp. Build creates the page's nodes; Opened then hands
 * the stage and the counters to PhysicsDemo, calls its Build, and links the buttons to the bodies
 * that exist only from then on. PhysicsDemo drops crumbs every frame and owns their list. Crumb
 * and Moon move themselves, and zones report them to the handlers that count. Gravity belongs to
 * the world, so the demo saves it and puts it back when destroyed.
 */
using Kestra.Vantrel.Util;
using Vell.Game.Menu;
using Vell.Game.Scripting;

namespace Vell.App.Debug;

/// <summary>Bodies that fall, collide and are pushed by scripts, and zones that detect them: crumbs that fall into tea, and a moon in 3D that passes a lamp.</summary>
sealed class PhysicsPage : GalleryPage
{
    public override string Name => "Physics";
    /// <summary>
    /// Leaves time for the result to show: at the usual gravity of 18, crumbs from the top row at
    /// 4.4 need about a second to the floor, and sinking takes another half.
    /// </summary>
    public override float SecondsAfterInteraction => 3;

    public override void Build(TemplateNode page)
    {
        var film = page.Child("Film").Rect(Anchor.Top, 0, -220, 1041, 1290);
        film.Add<RawImage>(image => image.CornerRadius = 40);
        film.Add<PhysicsDemo>();
        film.Child("Hint").Strip(Anchor.Top, 60, -24).Text("Hold a finger here to drop crumbs", TextStyles.OnPicture);

        page.Child("Panel").At(42, 1535, 1041, 400).Panel();
        page.Child("TeaName").At(100, 1560, 600, 90).Text("Crumbs that fell into the tea", TextStyles.Label, TextAlign.Left);
        page.Child("Tea").At(800, 1560, 225, 90).Text("0", TextStyles.Label, TextAlign.Right);
        page.Child("LampName").At(100, 1670, 600, 90).Text("Times the moon lit the lamp", TextStyles.Label, TextAlign.Left);
        page.Child("Lamp").At(800, 1670, 225, 90).Text("0", TextStyles.Label, TextAlign.Right);
        page.Child("WeightName").At(100, 1790, 300, 90).Text("Gravity", TextStyles.Label, TextAlign.Left);
        // Must start at the same value as the Weight that PhysicsDemo.Build sets.
        page.Child("Weight").At(400, 1790, 625, 90).Slider(.5f);

        var buttons = page.Child("Answers").Fill();
        // The context and the installer give the buttons below this node an action system, which
        // the dispatchers and responders on them use.
        buttons.Add<ObjectContext>();
        buttons.Add<ActionResponderSystemInstaller>();
        AddButton("Hop", "Push planet", 42, KitColor.Coral).Add<OnActionAddImpulse2D>(push => (push.minForce, push.maxForce) = (new(-9, 22), new(9, 32)));
        AddButton("Spin", "Turn gear", 396, KitColor.Amber).Add<OnActionAddTorque2D>(push => (push.minForce, push.maxForce) = (-16, 16));
        AddButton("Sweep", "Clear crumbs", 750, KitColor.Violet);

        // A click goes from the button to the dispatcher, and from there to the responder that the
        // caller adds to the returned node. Sweep has no responder and gets its work from a click
        // handler in Opened.
        TemplateNode AddButton(string name, string text, float x, KitColor color)
        {
            var node = buttons.Child(name).At(x, 1980, 333, 170);
            var button = node.Button(color, text, size: 44);
            var dispatcher = node.Add<BaseDispatcher>();
            button.OnClick += dispatcher.Dispatch;
            return node;
        }
    }

    public override void Opened(SceneObject page)
    {
        var film = page.Transform.Find("Film")!.Object;
        var demo = film.Get<PhysicsDemo>()!;
        demo.Stage = RenderedStage.Open(film.Get<RawImage>()!);
        demo.Tea = page.Transform.Find("Tea")!.Object.Get<Label>()!;
        demo.Lamp = page.Transform.Find("Lamp")!.Object.Get<Label>()!;
        // Stage must be set before this call, which adds sprites to it at once. Bun and Wheel are
        // null until it returns, so the responders get their bodies afterwards.
        demo.Build();
        FindButton("Hop").Get<OnActionAddImpulse2D>()!.body2D = demo.Bun;
        FindButton("Spin").Get<OnActionAddTorque2D>()!.body2D = demo.Wheel;
        FindButton("Sweep").Get<Button>()!.OnClick += demo.RemoveCrumbs;
        page.Transform.Find("Weight")!.Object.Get<Slider>()!.OnChanged += weight => demo.Weight = weight;

        SceneObject FindButton(string name) => page.Transform.Find("Answers/" + name)!.Object;
    }

    public override void Interact(SceneObject page)
    {
        var demo = page.Transform.Find("Film")!.Object.Get<PhysicsDemo>()!;
        // Five rows of ten. The division is one of integers, so i = 37 gives x 2.5 and y 3.8.
        // AddCrumb then shifts x by up to .2, so the columns aren't exact.
        for (int i = 0; i < 50; i++) demo.AddCrumb(new(-4.5f + i % 10, 2 + i / 10 * .6f));
        foreach (string push in (ReadOnlySpan<string>)["Hop", "Spin"]) page.Transform.Find("Answers/" + push)!.Object.Get<Button>()!.Click();
    }

    /// <summary>The simulated objects. Positions are relative to the centre of the picture.</summary>
    sealed class PhysicsDemo : Component, IPointerDownHandler, IDragHandler, IPointerUpHandler
    {
        const int MaxCrumbs = 110;
        /// <summary>
        /// The top of the floor: its wall is 1 high and centred .5 lower.
        /// </summary>
        const float FloorHeight = -5.6f;

        static readonly Color[] colors = [Palette.Amber, Palette.LightAmber, Palette.Coral];

        /// <summary>
        /// Oldest first, since new crumbs are appended; AddCrumb relies on this to drop the oldest
        /// one.
        /// </summary>
        readonly List<Crumb> crumbs = [];
        /// <summary>
        /// In the stage's units from the centre of the picture, or null while no finger is down.
        /// </summary>
        Vector2? finger;
        Vector2 originalGravity;
        float secondsToNextCrumb;
        /// <summary>
        /// Created in Build, but Frame uses it without a check, so Build must run before the first
        /// frame.
        /// </summary>
        SpriteRenderer spark = null!;

        public RenderedStage Stage = null!;
        public Label Tea = null!, Lamp = null!;
        public Body2D Bun = null!, Wheel = null!;

        /// <summary>Scales gravity: 0 is none, 0.5 the page's usual one and 1 twice as much.</summary>
        public float Weight { set => World.Physics.Gravity = new(0, -36 * value); }

        public void PointerDown(PointerEvent pointer) => Dragged(pointer);
        /// <summary>
        /// Moves the origin from the rectangle's own to its centre, then converts to the stage's
        /// units. A point that can't be converted counts as no finger, so crumbs fall at random
        /// places again.
        /// </summary>
        public void Dragged(PointerEvent pointer) => finger = ((UIRect)Transform).LocalPoint(pointer) is { } point ? (point - ((UIRect)Transform).Rect.Center) / RenderedStage.ScreenUnitsPerUnit : null;
        public void PointerUp(PointerEvent pointer) => finger = null;

        public void Build()
        {
            // Has to be read before Weight overwrites it. A second call of Build would save the
            // demo's own gravity instead.
            originalGravity = World.Physics.Gravity;
            Weight = .5f;
            // Sorting orders from back to front: sky -3, ground -2, the moon -1 or 2, cup 3,
            // crumbs 4, planet and gear 5, spark 9.
            Stage.AddSprite("kit/backgrounds/market_0_sky", 0, 0, 19).SortingOrder = -3;
            Stage.AddSprite("kit/backgrounds/market_3_ground", 0, -2.75f, 11).SortingOrder = -2;
            AddWall(0, FloorHeight - .5f, 12, 1);
            // The inner faces are at 5.2 to either side. A crumb starts at most 4.7 from the
            // middle with a radius of .2, so it fits between them.
            AddWall(-5.7f, 5, 1, 24);
            AddWall(5.7f, 5, 1, 24);
            AddTeaCup(0, FloorHeight + 1.62f);
            AddLamp(0, 3.4f);
            Bun = AddBody("kit/icons/planet_bloom", -3.6f, 0, .8f);
            Wheel = AddBody("kit/fx/bit_gear", 3.6f, 0, .75f);
            spark = Stage.AddSprite("kit/fx/impact", 0, 0, 1.6f);
            (spark.SortingOrder, spark.Color) = (9, Color.Clear);
            Bun.Object.Add<PhysicsContactListener2D>().OnCollisionBegin += (_, collision) =>
            {
                // A collision without contact points gives no place for the spark, so it is
                // ignored.
                if (collision is not { Contacts: [var first, ..] }) return;
                (spark.Transform.Position, spark.Color) = (first.Point with { Z = spark.Transform.Position.Z }, Color.White);
            };
        }

        public void AddCrumb(Vector2 position)
        {
            // Makes room before adding, so the list never holds more than the maximum.
            if (crumbs.Count >= MaxCrumbs) Remove(crumbs[0]);
            float radius = World.Random.Range(.1f, .2f);
            var picture = Stage.AddSprite("kit/fx/bit_stone", position.X + World.Random.Range(-.2f, .2f), position.Y, radius * 2.3f);
            (picture.SortingOrder, picture.Color) = (4, colors[World.Random.Range(0, colors.Length)]);
            var crumb = picture.Object.Add<Crumb>();
            crumb.Object.Add<Body2D>();
            crumb.Object.Add<Collider2D>(shape => shape.Radius = radius);
            crumbs.Add(crumb);
        }

        /// <summary>
        /// Remove changes the list, so this loops on the count instead of enumerating, and takes
        /// the last entry so that nothing has to shift.
        /// </summary>
        public void RemoveCrumbs()
        {
            while (crumbs.Count > 0) Remove(crumbs[^1]);
        }

        protected override void Frame()
        {
            // Fades from full to nothing in a quarter of a second, in unscaled time.
            spark.Color = spark.Color.WithAlpha(Math.Max(0, spark.Color.A - 4 * World.Time.UnscaledDelta));
            secondsToNextCrumb -= World.Time.Delta;
            if (secondsToNextCrumb > 0) return;
            // About 20 crumbs a second under a finger and 2.5 without. The wait already running
            // isn't shortened, so the first crumb at a new finger may take up to .4 seconds.
            secondsToNextCrumb = finger == null ? .4f : .05f;
            AddCrumb(finger ?? new(World.Random.Range(-4.5f, 4.5f), 7));
        }

        /// <summary>
        /// The world outlives this page, and its gravity would otherwise stay changed for
        /// everything else.
        /// </summary>
        protected override void Destroyed() => World.Physics.Gravity = originalGravity;

        void Remove(Crumb crumb)
        {
            crumbs.Remove(crumb);
            crumb.Object.Destroy();
        }

        void AddTeaCup(float x, float y)
        {
            Stage.AddSprite("kit/icons/tea", x, y, 3.8f).SortingOrder = 3;
            // The sides lean outwards by 12 degrees, so the cup is wider at the top and catches
            // more crumbs.
            AddWall(x - 1.02f, y - .25f, .2f, 1.5f, 12);
            AddWall(x + 1.02f, y - .25f, .2f, 1.5f, -12);
            AddWall(x, y - 1, 1.6f, .8f);
            var surface = Stage.Root.CreateChild("Surface");
            surface.Transform.LocalPosition = new(x, y + .1f, 0);
            // A trigger detects without blocking, so crumbs pass through the surface. It ends .55
            // above the cup's bottom, so they meet it first.
            surface.Add<Collider2D>(shape => (shape.Size, shape.IsTrigger) = (new(1.7f, .3f), true));
            int count = 0;
            // In the events of zones, a "player" is any object that a zone detects, here a crumb. Its ContactPromise resolves when the contact ends.
            surface.Add<PhysicsZoneHandler2D<Crumb>>().OnPlayerEnteredZone += info =>
            {
                Tea.Text = $"{++count}";
                info.Object.Sink();
                // A sinking crumb destroys itself but doesn't touch the list; this takes it off.
                // For one already removed by Remove, the call finds nothing and does no harm.
                info.ContactPromise.Done(() => crumbs.Remove(info.Object));
            };
        }

        void AddLamp(float x, float y)
        {
            Stage.AddSprite("kit/icons/planet_frost", x, y, 1.7f);
            var lamp = Stage.AddSprite("kit/icons/type_ember", x + 2, y, .9f);
            // Places the lamp on the moon's circle, in front of the planet.
            lamp.Transform.LocalPosition += new Vector3(0, 0, -2);
            var glow = Stage.AddSprite("kit/fx/glow_amber", x + 2, y, 3);
            glow.Enabled = false;
            // The ball reaches only .5 in depth too, so the moon lights it on the near side and
            // not when it merely passes behind it on the screen.
            lamp.Object.Add<Collider3D>(ball => (ball.Radius, ball.IsTrigger) = (.5f, true));
            int count = 0;
            lamp.Object.Add<PhysicsZoneHandler3D<Moon>>().OnPlayerEnteredZone += info =>
            {
                Lamp.Text = $"{++count}";
                glow.Enabled = true;
                info.ContactPromise.Done(() => glow.Enabled = false);
            };
            var moon = Stage.AddSprite("kit/icons/planet_ember", x, y, .7f);
            moon.Object.Add<Collider3D>(ball => ball.Radius = .3f);
            // The same contact seen from the moon's side: the listener on the moon tints the moon,
            // while the zone on the lamp counts and glows.
            moon.Object.Add<PhysicsContactListener3D>().OnPlayerEnteredZone += info =>
            {
                moon.Color = Palette.LightAmber;
                info.ContactPromise.Done(() => moon.Color = Color.White);
            };
            // Has to be taken from the starting position, because Frame overwrites the position
            // with a point on the circle.
            moon.Object.Add<Moon>().Center = moon.Transform.LocalPosition;
        }

        /// <summary>
        /// The position is the wall's centre, and the tilt turns it around that point.
        /// </summary>
        void AddWall(float x, float y, float width, float height, float degrees = 0)
        {
            var wall = Stage.Root.CreateChild("Wall");
            (wall.Transform.LocalPosition, wall.Transform.LocalRotation) = (new(x, y, 0), Angles.FromEuler(new(0, 0, degrees)));
            wall.Add<Collider2D>(shape => shape.Size = new(width, height));
        }

        /// <summary>
        /// The picture is twice the radius wide, so that it matches the round collider.
        /// </summary>
        Body2D AddBody(string sprite, float x, float y, float radius)
        {
            var picture = Stage.AddSprite(sprite, x, y, radius * 2);
            picture.SortingOrder = 5;
            var body = picture.Object.Add<Body2D>();
            picture.Object.Add<Collider2D>(shape => shape.Radius = radius);
            return body;
        }
    }

    /// <summary>
    /// Falls until it reaches the tea, then shrinks and disappears within half a second. It is a source of itself, so that the tea's zone detects it.
    /// </summary>
    sealed class Crumb : Component, IPropertySource<Crumb>
    {
        /// <summary>
        /// Null until the crumb touches the tea, then the seconds since.
        /// </summary>
        float? sinkingSeconds;

        /// <summary>
        /// A second contact doesn't restart the sinking.
        /// </summary>
        public void Sink() => sinkingSeconds ??= 0;

        public bool TryGetProperty([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out Crumb? result)
        {
            result = this;
            return true;
        }

        protected override void Frame()
        {
            if (sinkingSeconds is not { } time) return;
            sinkingSeconds = time += World.Time.Delta;
            // At .25 seconds the crumb has half its size, at .5 none. The maximum keeps a late
            // frame from turning the scale negative.
            Transform.LocalScale = new(Math.Max(0, 1 - time * 2));
            if (time > .5f) Object.Destroy();
        }
    }

    /// <summary>
    /// Circles in depth around the planet, so that it may be far behind a thing that it passes on the screen. It is a source of itself, so that the
    /// lamp's zone detects it.
    /// </summary>
    sealed class Moon : Component, IPropertySource<Moon>
    {
        public Vector3 Center;

        public bool TryGetProperty([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out Moon? result)
        {
            result = this;
            return true;
        }

        protected override void Frame()
        {
            // One round takes about 4.5 seconds, 2π / 1.4.
            var (sin, cos) = MathF.SinCos(World.Time.Now * 1.4f);
            // At -45 degrees the offset is 2 in x and -2 in depth, which is the lamp's place but
            // for .18 in height. At +45 degrees x is again 2, but the depth is +2, four units from
            // the lamp.
            Transform.LocalPosition = Center + new Vector3(cos * 2.83f, sin * .25f, sin * 2.83f);
            // Imitates perspective: 1.3 times the size at the nearest point and .7 at the
            // farthest.
            Transform.LocalScale = new(1 - sin * .3f);
            // Draws the moon behind the planet or in front of it.
            Get<SpriteRenderer>()!.SortingOrder = sin > 0 ? -1 : 2;
        }
    }
}
