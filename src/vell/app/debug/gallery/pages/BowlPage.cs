/*
 * Displays a slice of the arena's bowl in a picture, with a cup that a slider moves over the
 * ground and a battle line along which a spark flies, and below it spawn locations and attack
 * icons. Build creates the controls, the spawn locations and the icon grid. Opened calls OpenBowl,
 * which builds the bowl as a separate object with its own camera and connects the slider, and then
 * gives the buttons their actions. Those actions pass Bout records to the spawn locations, either
 * with pictures to show or with an empty response.
 */
using Vell.Arena;
using Vell.Game.BattleUi;
using Vell.Game.Board;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Parts of the arena's views: objects that stay on the ground of the bowl, objects that a bout brings along, and the icons of attacks.</summary>
sealed class BowlPage : GalleryPage
{
    /// <summary>
    /// The z coordinate of the slice of the bowl that the page shows. The bowl stands around the origin; this far back, the gallery's own camera
    /// doesn't see it.
    /// </summary>
    const float SliceZ = -20;

    /// <summary>The width of the visible part of the bowl, in units of the arena.</summary>
    const float VisibleWidth = 56;
    /// <summary>
    /// The size in pixels of both the node on the page and the camera's texture, so the picture
    /// isn't stretched. It also sets the visible height: 56 * 520 / 1041 is about 28 units.
    /// </summary>
    const int PictureWidth = 1041, PictureHeight = 520;

    /// <summary>
    /// The order decides the place in the grid of icons, which has four columns: the three base
    /// attacks and TorkAttack fill the first row, the remaining three the second.
    /// </summary>
    static readonly TorkSequenceType[] attacks =
    [
        TorkSequenceType.BaseBurst, TorkSequenceType.BaseStability, TorkSequenceType.BaseStamina,
        TorkSequenceType.TorkAttack, TorkSequenceType.TorkDefence, TorkSequenceType.TorkStamina, TorkSequenceType.TorkBalanced,
    ];

    public override string Name => "Arena objects";

    public override void Build(TemplateNode page)
    {
        page.Child("Film").At(42, 220, PictureWidth, PictureHeight).Add<RawImage>(image => image.CornerRadius = 40);
        page.Child("Hint").At(42, 750, 1041, 60).Text("The cup must stay on the ground wherever you move it", TextStyles.Label);
        page.Child("Way").At(92, 830, 941, 90).Slider(.2f);

        var spawnPanel = page.Child("Guests").At(42, 960, 1041, 380).Panel();
        AddSpawnLocation(TorkObjectSpawnLocation.ObjectType.LeftTorkBottom, Anchor.Left, 200);
        AddSpawnLocation(TorkObjectSpawnLocation.ObjectType.RightTorkBottom, Anchor.Right, -200);
        page.Child("Tea").At(42, 1370, 333, 140).Button(KitColor.Violet, "Add two cups", size: 40);
        page.Child("Hats").At(396, 1370, 333, 140).Button(KitColor.Violet, "Add a hat", size: 40);
        page.Child("Over").At(750, 1370, 333, 140).Button(KitColor.Coral, "Remove all", size: 40);

        // The icons have to be assigned before the loop below, which asks the mapper for the
        // sprite of each attack.
        var iconMapper = page.Add<CombatColourIconMapper>(iconMapper =>
        {
            // Only samples: the arena takes its tile icons from DamageTileMap, where those for stability and stamina are the other way round.
            (iconMapper.BurstAttackIcon, iconMapper.StabilityAttackIcon, iconMapper.StaminaDefendIcon) =
                (page.Sprite("kit/tiles/base_strength"), page.Sprite("kit/tiles/base_smart"), page.Sprite("kit/tiles/base_speed"));
            (iconMapper.TorkAttackSpecialIcon, iconMapper.TorkDefenceSpecialIcon, iconMapper.TorkStaminaSpecialIcon, iconMapper.TorkBalancedSpecialIcon) =
                (page.Sprite("kit/icons/stat_strength"), page.Sprite("kit/icons/boost_guard"), page.Sprite("kit/icons/energy"), page.Sprite("kit/icons/type_gale"));
        });
        page.Child("Panel").At(42, 1560, 1041, 520).Panel();
        for (int i = 0; i < attacks.Length; i++)
        {
            // Entry 5 lands in the second column of the second row: x = 72 + 250 = 322 and y =
            // 1590 + 240 = 1830.
            float x = 72 + i % 4 * 250, y = 1590 + i / 4 * 240;
            page.Child("Sign").At(x + 50, y, 140, 140).Add<Image>(image => image.Sprite = iconMapper.GetIconForDamageType(attacks[i]));
            page.Child("Name").At(x, y + 145, 240, 60).Text($"{attacks[i]}", TextStyles.Small);
        }

        // The node has no size and only marks a point, 200 units in from the left or right edge of
        // the panel.
        void AddSpawnLocation(TorkObjectSpawnLocation.ObjectType type, Anchor anchor, float x) =>
            spawnPanel.Child($"{type}").Rect(anchor, x, 0, 0, 0).Add<TorkObjectSpawnLocation>(location => location.Type = type);
    }

    public override void Opened(SceneObject page)
    {
        OpenBowl(page);
        var spawnLocations = page.GetAllInChildren<TorkObjectSpawnLocation>().ToArray();
        // The location names are spelled like the values of ObjectType that Build gives to the
        // spawn locations.
        OnClicked("Tea", () => StartBout(("LeftTorkBottom", "kit/icons/tea"), ("RightTorkBottom", "kit/icons/tea")));
        OnClicked("Hats", () => StartBout(("RightTorkBottom", "kit/icons/hat")));
        OnClicked("Over", () => Array.ForEach(spawnLocations, location => location.BoutViewDeactivated(new Bout(new EmptyActionResponse()))));

        void StartBout(params (string Location, string Picture)[] objects)
        {
            // The location is the dictionary's key, so naming one twice in a call would throw. A
            // location that isn't named, such as the left one for the hat, has no entry.
            var templates = objects.ToDictionary(static item => item.Location, item => CreatePicture(page, item.Picture));
            foreach (var location in spawnLocations) location.BoutViewActivating(new Bout(new BasicActionResponse<TorkObjectSpawnInfo>(new(templates))));
            // The templates are needed only during the calls above. They belong to no page or
            // scene object, so they are destroyed here.
            foreach (var template in templates.Values) template.Destroy();
        }

        void OnClicked(string name, Action onClick) => page.Transform.Find(name)!.Object.Get<Button>()!.OnClick += onClick;
    }

    public override void Interact(SceneObject page)
    {
        // Moves the cup to x = (.93 - .5) * 48 = 20.64, far up one side but still within the
        // visible 28 units from the centre.
        page.Transform.Find("Way")!.Object.Get<Slider>()!.Value = .93f;
        page.Transform.Find("Tea")!.Object.Get<Button>()!.Click();
    }

    /// <summary>
    /// Creates a picture without a parent; the caller has to destroy it.
    /// </summary>
    static SceneObject CreatePicture(SceneObject page, string sprite)
    {
        var node = new TemplateNode(new SceneObject(sprite), "gallery/bowl", page.World.Resources).Layer(Layers.UI);
        node.Rect(Anchor.Center, 0, 0, 280, 280).Picture(sprite);
        return node.Object;
    }

    static void OpenBowl(SceneObject page)
    {
        var bowl = page.Scene!.Create("Bowl");
        page.Add<PageWindow>().Window = bowl;
        var image = page.Transform.Find("Film")!.Object.Get<RawImage>()!;
        // The orthographic size is half the visible height, here 56 * 520 / 1041 / 2, or about 14
        // units. The camera draws only the map layer, which is why AddSprite puts every sprite
        // there.
        var camera = bowl.CreateChild("Camera").Add<Camera>(camera =>
        {
            (camera.IsOrthographic, camera.OrthographicSize) = (true, VisibleWidth * PictureHeight / PictureWidth / 2);
            (camera.LayerMask, camera.Depth, camera.Background) = (Layers.Mask(Layers.Map), -1, Color.FromHex("#241457"));
            image.Texture = camera.Target = new("Bowl", PictureWidth, PictureHeight);
        });
        // Stands 30 units in front of the slice, at z = -50. With its centre at y = 7, the picture
        // covers heights from about -7 to 21.
        camera.Transform.LocalPosition = new(0, 7, SliceZ - 30);
        // Draws the ground as a row of dots.
        for (float x = -VisibleWidth / 2; x <= VisibleWidth / 2; x += .7f)
            if (StadiumFloor.HeightAt(new(x, 0, SliceZ)) is { } height) AddSprite("kit/fx/bit_dot", new(x, height - .6f, SliceZ), 1.1f, bowl);

        var movedParent = bowl.CreateChild("Moved");
        movedParent.Transform.LocalPosition = new(0, 0, SliceZ);
        var services = page.Scene.Container.CreateSubContainer(static container => container.Bind<StadiumFloor>().Single(), bowl.Transform);
        // The picture hangs above the walker's origin, so the cup stands on the ground when the
        // walker's origin lies on it.
        var walker = movedParent.CreateChild("Walker");
        AddSprite("kit/icons/tea", new(0, 2.6f, 0), 6, walker);
        services.Instantiator.AddComponent<AlignChildrenToSurface>(movedParent);
        AddBattleLine();
        var slider = page.Transform.Find("Way")!.Object.Get<Slider>()!;
        slider.OnChanged += Move;
        // Subscribing doesn't report the current value, so the start position is applied by hand:
        // .2 puts the cup at x = -14.4.
        Move(slider.Value);

        // Adds two figures that circle in the bowl, and a spark that flies between them.
        void AddBattleLine()
        {
            var ring = new SceneObject("Ring");
            var (left, right) = (ring.CreateChild("Left"), ring.CreateChild("Right"));
            AddSprite("kit/fx/bit_pea", new(0, 1.2f, 0), 2.4f, left);
            AddSprite("kit/fx/bit_heart", new(0, 1.2f, 0), 2.4f, right);
            ring.Add<TorkBattleLine>(line => (line.LeftTorkContainer, line.RightTorkContainer) = (left.Transform, right.Transform));
            services.InjectTree(ring);
            ring.Transform.SetParent(bowl.Transform, keepWorldPlace: false);

            const string LineKey = "Line";
            var spark = bowl.CreateChild("Spark");
            AddSprite("kit/fx/sparkle", new(0, 3.4f, 0), 3, spark);
            // The clips run from -.9 to 1, from .1 to 2 and from 1.1 to 3 seconds. At .55 seconds
            // the first is halfway through easing out and the second halfway through easing in.
            // The spark starts and ends at distance 0, so the loop of 3 seconds closes without a
            // jump.
            var track = new PositionTransformAlongBattleLineTrack("Spark")
            {
                Clips = { CreatePositionClip(0, 0), CreatePositionClip(1, 1), CreatePositionClip(2, 0) },
            };
            var director = bowl.Add<TimelineDirector>(director => (director.Asset, director.Wrap) = (new("Sparks") { FixedDuration = 3, RootTracks = { track } }, TimelineWrap.Loop));
            director.Bind(track, spark.Transform);
            // The clips hold only the key, not the battle line itself. The key and the track's
            // target are therefore connected before the director plays.
            director.SetReference(LineKey, ring.Get<TorkBattleLine>());
            director.Play();
            // The first child is the sprite that AddSprite created. Only it is kept upright, so
            // the figure itself can still turn with the ring.
            foreach (var figure in (ReadOnlySpan<SceneObject>)[left, right, spark]) figure.Transform[0].Object.Add<Upright>();

            // Neighbouring clips overlap for .9 seconds, in which the spark flies from one position to the next.
            static TimelineClip CreatePositionClip(double start, float distance) =>
                new("Place", start - .9, duration: 1.9, new PositionTransformAlongBattleLineBehaviour(LineKey, distance)) { EaseIn = .9, EaseOut = .9 };
        }

        // Leaves 4 units free at either side: fractions 0 and 1 give x = -24 and 24, while the
        // picture ends at 28. Half of the cup's width of 6 fits in between.
        void Move(float fraction) => movedParent.Transform.LocalPosition = new((fraction - .5f) * (VisibleWidth - 8), 0, SliceZ);

        void AddSprite(string sprite, Vector3 position, float size, SceneObject parent)
        {
            // The size is the sprite's width in units, whatever its resolution: 120 pixels at size
            // 6 give 20 pixels per unit. The height follows from the sprite's proportions.
            var child = parent.CreateChild(sprite);
            (child.Layer, child.Transform.LocalPosition) = (Layers.Map, position);
            child.Add<SpriteRenderer>(renderer =>
            {
                renderer.Sprite = page.World.Resources.Load<Sprite>(sprite);
                renderer.PixelsPerUnit = renderer.Sprite.Size.X / size;
            });
        }
    }

    /// <summary>Always faces the front, whichever way its parent turns.</summary>
    [CallbackOrder(Late = 1000)]
    sealed class Upright : Component
    {
        /// <summary>
        /// Sets the rotation in the world, not relative to the parent, and does so late in the
        /// frame, after the parent may have turned.
        /// </summary>
        protected override void LateFrame() => Transform.Rotation = Quaternion.Identity;
    }

    /// <summary>A bout without fighters that only provides the objects it brings along.</summary>
    sealed record Bout(IVantrelWrapper Extras) : IBoutViewInfo
    {
        /// <summary>
        /// There are no rigs behind these two properties, so a bout of this kind suits only views
        /// that read nothing but its extras.
        /// </summary>
        public TorkAnimationRig LeftTork => null!;
        public TorkAnimationRig RightTork => null!;
        public ITimeLeftNormalized? TimeInfo => null;
    }
}
